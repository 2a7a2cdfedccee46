#include "engine/device/FileCache.h"

#include <filesystem>
#include <fstream>

#include "engine/base/Checksum.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/NewFile.h"

// A file begins with the check sum of all that follows, then its key and a line end. Two keys may share a
// file name; the later one then counts.

std::string FileCache::PathOf(std::string_view key) const {
    return m_folder + Format("/{0:x8}-{1}", Crc32(key), key.size());
}

std::optional<std::string> FileCache::Read(std::string_view key) const {
    std::ifstream file(PathOf(key), std::ios::binary);
    std::string all(std::istreambuf_iterator<char>(file), {});
    std::string head = std::string(key) + "\n";
    if (all.size() < 8 + head.size() || all.compare(8, head.size(), head) != 0) return {};
    if (Format("{0:x8}", Crc32(std::string_view(all).substr(8))) != all.substr(0, 8)) return {};
    return all.substr(8 + head.size());
}

bool FileCache::Write(std::string_view key, std::string_view bytes) {
    std::string head = std::string(key) + "\n";
    NewFile file(PathOf(key));
    if (file.Write(Format("{0:x8}", Crc32(bytes, Crc32(head)))) && file.Write(head) && file.Write(bytes) &&
        file.Finish())
        return true;
    Log::Warning("A file could not be kept in " + m_folder + ": " + file.Error());
    return false;
}

void FileCache::Clear() {
    std::error_code ignored;
    std::filesystem::remove_all(m_folder, ignored);
}
