#pragma once
#include <cstdint>
#include <string>
#include <vector>

namespace Packing {

/// A number for what a bundle is made from. The sum of such numbers changes with any of its parts, and then
/// the bundle is made again.
using Stamp = std::uint64_t;

Stamp StampOfFiles(const std::vector<std::string>& files);
Stamp StampOfArt(const std::string& folder);      // empty: no art
Stamp StampOfPacker(const std::string& content);  // the code that makes and describes bundles

}  // namespace Packing
