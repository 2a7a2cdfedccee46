/*
 * Reduces files and folders to 64-bit sums that do not depend on the order of their parts. Files
 * count with path and content, art folders only with path and time, which spares reading the
 * package.
 */
#include "content/pack/Stamp.h"

#include <zlib.h>

#include <filesystem>

#include "content/pack/Files.h"

namespace Packing {

static Stamp StampOf(const std::string& name, const void* bytes, std::size_t length) {
    // The name's checksum fills the upper half and the content's the lower, so renaming a file
    // counts too.
    Stamp sum = crc32_z(0, reinterpret_cast<const Bytef*>(name.data()), name.size());
    sum = sum << 32 | crc32_z(0, static_cast<const Bytef*>(bytes), length);
    sum *= 0x9E3779B97F4A7C15u;  // spreads it, so that changes do not cancel out in a sum
    return sum ^ sum >> 31;
}

Stamp StampOfFiles(const std::vector<std::string>& files) {
    Stamp sum = 0;
    for (auto& file : files) {
        std::string text = ReadFile(file);
        sum += StampOf(file, text.data(), text.size());
    }
    return sum;
}

/// Packages replace files as a whole, and that touches their folders.
Stamp StampOfArt(const std::string& folder) {
    if (folder.empty()) return 0;
    // Throws for a folder that is not there. A file edited in place leaves its folder's time as it
    // was, and so this stamp.
    auto time = std::filesystem::last_write_time(folder).time_since_epoch().count();
    Stamp sum = StampOf(folder, &time, sizeof time);
    for (auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.is_directory()) sum += StampOfArt(entry.path());
    }
    return sum;
}

Stamp StampOfPacker(const std::string& content) {
    auto files = FilesIn(content + "/pack");
    for (auto& file : FilesIn(content + "/../src/engine/device")) {
        if (file.find("Bundle") != std::string::npos || file.find("Info") != std::string::npos)
            files.push_back(file);
    }
    return StampOfFiles(files);
}

}  // namespace Packing
