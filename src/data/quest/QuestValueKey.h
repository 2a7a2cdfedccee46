#pragma once
#include <string>

#include "data/quest/QuestCategory.h"

/// The name of a quest counter: what is counted, and about what. The stars of area 100 are "202|0|100|0|0".
std::string QuestValueKey(_tagQUESTCATEGORY category, int specialKey = 0, int value0 = 0, int value1 = 0,
                          int value2 = 0);
