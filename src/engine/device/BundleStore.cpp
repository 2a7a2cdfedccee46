/*
 * Keeps downloaded bundles as files called `name.version` in one folder, and that folder is the
 * only record: no list is held in memory, so each question goes to the disk. A version list read
 * by `ReadVersions` goes through `FindMissing`, what is missing through `Download`, and each
 * bundle then through `Open`, which also clears away its other versions. `PathOf` builds the paths
 * and refuses names that could lead out of the folder.
 */
#include "engine/device/BundleStore.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/base/FormatNumber.h"
#include "engine/base/Log.h"

namespace fs = std::filesystem;

namespace {

/// Names come from a server and become names of files.
bool IsPlainName(std::string_view name) {
    auto isPlain = [](char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_' || c == '-'; };
    // Without dots in a name, the first dot of a file name is where the version starts, which
    // `Files` counts on; without slashes a name stays inside the folder.
    return !name.empty() && name.size() <= 100 && std::all_of(name.begin(), name.end(), isPlain);
}

/// All files in the folder, with the bundle that each belongs to.
std::vector<std::pair<fs::path, std::string>> Files(const std::string& folder) {
    std::vector<std::pair<fs::path, std::string>> files;
    std::error_code missing;
    // With an error code, a folder that is not there gives an empty list instead of an exception.
    for (auto& file : fs::directory_iterator(folder, missing)) {
        std::string name = file.path().filename();
        files.emplace_back(file.path(), name.substr(0, name.find('.')));
    }
    return files;
}

}  // namespace

BundleStore::BundleStore(std::string folder) : m_folder(std::move(folder)) {}

std::optional<std::vector<BundleVersion>> BundleStore::ReadVersions(std::string_view text) {
    auto fail = [](const std::string& what) {
        Log::Error("The version file of the bundles is not used: " + what);
        return std::nullopt;
    };
    try {
        std::vector<BundleVersion> versions;
        auto file = nlohmann::json::parse(text);
        for (auto& entry : file.at("bundles")) {
            // A missing field or a wrong type throws here, and one bad entry drops the whole list.
            BundleVersion version{entry.at("bundleName"), entry.at("version"), entry.at("crc"),
                                  entry.at("size")};
            if (!IsPlainName(version.name)) return fail("'" + version.name + "' is no name of a bundle");
            versions.push_back(std::move(version));
        }
        return versions;
    } catch (const nlohmann::json::exception& error) {
        return fail(error.what());
    }
}

Ptr<Bundle> BundleStore::OpenFile(const std::string& path, const BundleVersion& version) {
    constexpr uint32_t SMALL = 8 << 20;  // bytes
    return Bundle::Open(path, version.size <= SMALL ? std::optional(version.crc) : std::nullopt);
}

std::string BundleStore::PathOf(const BundleVersion& version) const {
    if (!IsPlainName(version.name)) throw std::invalid_argument("no name of a bundle: " + version.name);
    return m_folder + "/" + version.name + "." + std::to_string(version.version);
}

bool BundleStore::Has(const BundleVersion& wanted) const {
    std::error_code missing;
    // On failure `file_size` gives the largest number, which no 32-bit size equals. Only the
    // length is compared, so damage inside a file shows up in `Open` at the earliest.
    return fs::file_size(PathOf(wanted), missing) == wanted.size && !missing;
}

std::vector<BundleVersion> BundleStore::FindMissing(const std::vector<BundleVersion>& wanted) const {
    std::vector<BundleVersion> missing;
    for (auto& version : wanted)
        if (!Has(version)) missing.push_back(version);
    return missing;
}

Ptr<WebRequest> BundleStore::Download(const BundleVersion& wanted, const std::string& url) const {
    auto request = WebRequest::Get(url);
    request->SetLimit(wanted.size);
    request->SaveTo(PathOf(wanted), wanted.crc);
    return request;
}

Ptr<Bundle> BundleStore::Open(const BundleVersion& wanted) {
    std::string path = PathOf(wanted);
    std::error_code ignored;
    if (!Has(wanted)) return {};
    Ptr<Bundle> bundle = OpenFile(path, wanted);
    if (!bundle) {
        // With the file gone, `FindMissing` lists this version again.
        fs::remove(path, ignored);
        return {};
    }
    // Only now, with the wanted version open, do the others go, higher numbers too.
    for (auto& [file, name] : Files(m_folder))
        if (name == wanted.name && file != path) fs::remove(file, ignored);
    return bundle;
}

void BundleStore::Remove(std::string_view bundle) {
    std::error_code ignored;
    for (auto& [file, name] : Files(m_folder))
        if (name == bundle) fs::remove(file, ignored);
}

void BundleStore::RemoveAll() {
    std::error_code ignored;
    fs::remove_all(m_folder, ignored);
}

int64_t BundleStore::Size() const {
    int64_t size = 0;
    std::error_code missing;
    for (auto& [file, name] : Files(m_folder)) {
        auto bytes = fs::file_size(file, missing);
        // A file that vanished since the listing is left out; the next success clears the error
        // code.
        if (!missing) size += static_cast<int64_t>(bytes);
    }
    return size;
}
