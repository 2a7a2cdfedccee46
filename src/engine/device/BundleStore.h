#pragma once
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Bundle.h"
#include "engine/device/WebRequest.h"

/// What the version file "Versions.txt" says of a bundle.
struct BundleVersion {
    std::string name;
    uint32_t version = 0;
    uint32_t crc = 0;
    uint32_t size = 0;  // bytes
};

/// The bundles that were downloaded, by name and version. A new version stands beside the old one until it is
/// whole, so whatever goes wrong leaves what was there.
class BundleStore {
public:
    explicit BundleStore(std::string folder);

    /// None, with a line in the log, when the text is no version file.
    static std::optional<std::vector<BundleVersion>> ReadVersions(std::string_view text);

    /// That file, when it is this very version. Small bundles are read through, for a game with damaged
    /// tables or texts is none; damage in a large one is a blot on a picture.
    static Ptr<Bundle> OpenFile(const std::string& path, const BundleVersion& version);

    bool Has(const BundleVersion& wanted) const;
    /// Those that have to be downloaded.
    std::vector<BundleVersion> FindMissing(const std::vector<BundleVersion>& wanted) const;

    /// Asks for the bundle at this address; add headers and a time-out, then `Send` it. When it `IsFine`,
    /// `Open` finds the bundle.
    Ptr<WebRequest> Download(const BundleVersion& wanted, const std::string& url) const;

    /// Empty when this version is not there, or damaged; a damaged one is removed. Older versions of the
    /// bundle go.
    Ptr<Bundle> Open(const BundleVersion& wanted);

    void Remove(std::string_view name);  // all its versions
    void RemoveAll();
    int64_t Size() const;  // bytes on the disk

private:
    std::string PathOf(const BundleVersion& version) const;

    std::string m_folder;
};
