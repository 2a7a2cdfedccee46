#pragma once
#include <map>
#include <optional>
#include <string>

/// An account on the disk: one JSON object with a line for each part.
namespace AccountFile {

using Parts = std::map<std::string, std::string>;  // the JSON of each, by its name

/// None when there is no such file, or when it is damaged: then it is set aside, with a line in the log.
/// Throws when it may not be read.
std::optional<Parts> Read(const std::string& file);
/// Replaces the file whole, or throws and leaves it as it was.
void Write(const std::string& file, const Parts& parts);
/// Gives the file a name that no other has, and returns that: "advanced.json.damaged-2".
std::string SetAside(const std::string& file, const std::string& reason);

}  // namespace AccountFile
