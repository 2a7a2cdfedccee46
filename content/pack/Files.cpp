/*
 * Lists, reads and writes whole files. Writing goes through a file beside the target, named with
 * the process number, that is renamed once complete; the cleaning up knows leftovers by that same
 * form of name, so the two must change together.
 */
#include "content/pack/Files.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iterator>

namespace Packing {

namespace fs = std::filesystem;

std::vector<std::string> FilesIn(const std::string& folder, const std::string& ending) {
    std::vector<std::string> files;
    if (!fs::is_directory(folder)) return files;
    for (auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file() && entry.path().native().ends_with(ending)) files.push_back(entry.path());
    }
    // A directory is listed in no particular order; sorting gives every run the same one.
    std::sort(files.begin(), files.end());
    return files;
}

std::string ReadFile(const std::string& path) {
    std::ifstream stream(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

void WriteFile(const std::string& path, std::span<const std::byte> bytes) {
    std::string beside = path + "." + std::to_string(getpid());
    std::ofstream stream(beside, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    // Closing writes out what is still buffered, so a full disk shows in the test below and not
    // after the rename.
    stream.close();
    if (!stream) {
        std::error_code ignored;
        fs::remove(beside, ignored);
        throw std::runtime_error("cannot write " + path + ": is the disk full?");
    }
    fs::rename(beside, path);
}

void WriteFile(const std::string& path, const std::string& text) {
    WriteFile(path, std::as_bytes(std::span(text)));
}

void RemoveUnfinished(const std::string& path) {
    const fs::path whole = path;
    const std::string start = whole.filename().native() + ".";
    std::error_code ignored;
    for (auto& entry : fs::directory_iterator(whole.parent_path(), ignored)) {
        const std::string name = entry.path().filename();
        // For `pack`, `pack.1234` is removed, but `pack.` and `pack.12.png` stay.
        if (name.size() > start.size() && name.starts_with(start) &&
            name.find_first_not_of("0123456789", start.size()) == std::string::npos)
            fs::remove(entry, ignored);
    }
}

}  // namespace Packing
