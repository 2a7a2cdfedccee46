#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/base/Record.h"

using HeldRecords = std::map<std::string, Ptr<Record>>;  // by their names in UserData

/// All that a login fills, as the client has it now.
HeldRecords CopyLoginRecords();

/// A line for each field that travels and differs: "dHeroDatas.Datas[1005].Level: held 3, sent 4". The order
/// within a map does not count.
std::vector<std::string> LoginDifferences(const HeldRecords& held, const HeldRecords& sent);
