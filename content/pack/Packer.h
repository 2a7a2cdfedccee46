#pragma once
#include <string>
#include <vector>

namespace Packing {

/// What `pack` was asked to do.
struct PackOrder {
    std::string content;  // the folder with the sources
    std::string out;      // where the bundles and "Versions.txt" go
    std::string art;      // the art package; a missing folder or an empty name gives emblems
};

/// Makes every bundle whose sources have changed, and the version file. Gives what is wrong in the sources,
/// a line for each mistake; then nothing was written.
std::vector<std::string> Pack(const PackOrder& order);

}  // namespace Packing
