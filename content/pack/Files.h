#pragma once
#include <cstddef>
#include <span>
#include <string>
#include <vector>

namespace Packing {

/// The files below `folder` whose names end so (or all), in the order of their paths; none without the
/// folder.
std::vector<std::string> FilesIn(const std::string& folder, const std::string& ending = "");

/// Empty when it cannot be read.
std::string ReadFile(const std::string& path);

/// Writes beside and renames, so that a running client and a full disk never see half a file. Throws when it
/// cannot be written.
void WriteFile(const std::string& path, std::span<const std::byte> bytes);
void WriteFile(const std::string& path, const std::string& text);

/// Removes what interrupted calls of `WriteFile` have left beside `path`; nobody may be writing it just now.
void RemoveUnfinished(const std::string& path);

}  // namespace Packing
