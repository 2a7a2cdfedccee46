#include "content/pack/Packer.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <zlib.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "content/pack/Files.h"
#include "content/pack/Recipes.h"
#include "content/pack/Stamp.h"
#include "engine/device/Bundle.h"

namespace Packing {

namespace {

namespace fs = std::filesystem;

/// What the version file says of a bundle, and what the bundle was made from.
struct Packed {
    std::string name;
    std::uint32_t crc = 0;
    std::uint64_t size = 0;
    Stamp stamp = 0;
};

/// What the last run noted of its bundles, by name. Whatever is unreadable is packed again.
std::map<std::string, Packed> ReadNotes(const fs::path& path) {
    std::map<std::string, Packed> notes;
    std::ifstream stream(path);
    for (Packed packed; stream >> packed.name >> packed.crc >> packed.size >> packed.stamp;) {
        notes[packed.name] = packed;
    }
    return notes;
}

/// To read hundreds of megabytes would hold up every start. So a large bundle is only opened, unless somebody
/// has touched it since `lastRun`.
bool IsWhole(const fs::path& bundle, const Packed& packed, fs::file_time_type lastRun) {
    constexpr std::uint64_t SMALL = 8 << 20;  // bytes
    std::error_code missing;
    if (fs::file_size(bundle, missing) != packed.size || missing) return false;
    bool isTouched = fs::last_write_time(bundle, missing) > lastRun;
    if (!Bundle::Open(bundle, isTouched || packed.size <= SMALL ? std::optional(packed.crc) : std::nullopt))
        return false;
    if (isTouched) fs::last_write_time(bundle, lastRun, missing);  // the next run need not read it again
    return true;
}

/// With nothing to write, a run also works on a full disk.
void Update(const std::string& path, const std::string& text) {
    if (ReadFile(path) != text) WriteFile(path, text);
}

/// Every packer has a lock on its folder, which ends with it, however it ends. Whoever is alone there may
/// tidy up. The process ids in the names would not tell: others may have them by now.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder)
        : m_folder(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {}
    ~FolderLock() { close(m_folder); }
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;

    bool TakeAlone() const { return flock(m_folder, LOCK_EX | LOCK_NB) == 0; }
    void Share() const { flock(m_folder, LOCK_SH); }

private:
    int m_folder;
};

}  // namespace

std::vector<std::string> Pack(const PackOrder& order) {
    fs::create_directories(order.out);
    const std::string notesFile = order.out + "/.packed";
    const std::string versionsFile = order.out + "/Versions.txt";
    FolderLock lock(order.out);
    if (lock.TakeAlone()) {
        for (auto& recipe : Recipes()) RemoveUnfinished(order.out + "/" + recipe.bundle);
        for (auto& file : {notesFile, versionsFile}) RemoveUnfinished(file);
    }
    lock.Share();

    auto notes = ReadNotes(notesFile);
    std::error_code none;
    const auto lastRun = fs::last_write_time(notesFile, none);
    std::string art = fs::is_directory(order.art) ? order.art : "";
    Stamp common = StampOfPacker(order.content) + StampOfArt(art);

    Faults faults;
    std::map<std::string, std::vector<std::byte>> bundles;
    std::vector<Packed> result;
    for (auto& recipe : Recipes()) {
        Stamp stamp = common;
        for (auto& folder : recipe.folders) stamp += StampOfFiles(FilesIn(order.content + "/" + folder));
        auto& packed = result.emplace_back(notes[recipe.bundle]);
        if (packed.stamp == stamp && IsWhole(order.out + "/" + recipe.bundle, packed, lastRun)) continue;

        Workbench bench{.content = order.content, .art = art, .faults = faults, .writer = {}};
        recipe.fill(bench);
        auto& bytes = bundles[recipe.bundle] = bench.writer.Bytes();
        auto crc = crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
        packed = {recipe.bundle, static_cast<std::uint32_t>(crc), bytes.size(), stamp};
    }
    if (!faults.Lines().empty()) return faults.Lines();

    for (auto& [name, bytes] : bundles) WriteFile(order.out + "/" + name, bytes);
    std::string lines;
    auto list = nlohmann::ordered_json::array();
    for (auto& [name, crc, size, stamp] : result) {
        lines += name + " " + std::to_string(crc) + " " + std::to_string(size) + " " + std::to_string(stamp) +
                 "\n";
        // The version is the key of the client's cache: the same content has the same one on every machine.
        list.push_back({{"bundleName", name}, {"version", crc}, {"crc", crc}, {"size", size}});
    }
    Update(versionsFile, nlohmann::ordered_json{{"bundles", list}}.dump(1) + "\n");
    Update(notesFile, lines);
    return {};
}

}  // namespace Packing
