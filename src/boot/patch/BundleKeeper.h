#pragma once
#include "boot/patch/BundleChoice.h"
#include "boot/patch/DownloadProgress.h"
#include "engine/objects/Component.h"

namespace UtilFunction {
void ClearCache();  // all that was downloaded: bundles, and pictures from the web
}

/// Knows where the bundles are on the web, fetches their version file, and brings each bundle: from beside
/// the program, from an earlier download, or from the server. The one in use stays until the new one is
/// whole.
class BundleKeeper : public Component {
public:
    enum class _tagResBundleType { WebDown, StreamingAssets, NoResBundle, IncludeResBundle };
    using Failed = std::function<void(const std::string& error)>;
    using Started = std::function<void(Ptr<DownloadProgress>)>;

    static Ref<BundleKeeper> Instance();  // made at first use; stays for the whole run

    /// Where the bundles lie that came with the program, and where downloads go.
    void SetFolders(const std::string& shipped, const std::string& downloads);
    BundleStore& Store() { return m_store; }
    void CleanBundlesCache() { m_store.RemoveAll(); }

    // Addresses.
    static std::string ForRegion(const std::string& base);  // "…/region_gl/Live"
    std::string BundlesBaseUrlWeb() const;
    std::string BundlesBaseUrlVersions() const;
    std::string GetBundlesBasePath() const { return BundlesBaseUrlWeb() + "/" + BundlesBaseUrlVersions(); }
    /// With any other than `WebDown` the client plays with what it came with.
    _tagResBundleType StatusResBundleType() const;
    void AskPastCaches(WebRequest& request) const;

    /// Fills `BundleVersionData`; `finished` gets the file as it came. An error of the line, not of the file,
    /// begins with "Download", as those of bundles do.
    void DownloadVersions(std::function<void(const std::string& versions)> finished, Failed error);
    bool IsShipped(const BundleVersion& bundle) const;

    /// Ends when the bundle is in use, or when its last try has failed: one of the two is called by then.
    /// `started` hears of each try that goes to the server.
    Routine DownloadBundleTry(CheckBundle bundle, std::function<void()> finished, Failed error,
                              Started started);
    static void UnloadBundle(const std::string& bundleName);
    static void UnloadAllBundles();
    void UnloadAllVersions();  // the bundles, and what the server has said of them

    // From the status file; empty: those of the region and the build.
    std::string _bundlesBaseUrlWeb, _assetVersion, BundlesBasePathType;
    std::vector<BundleVersion> BundleVersionData;

    static constexpr float LONGEST_FOR_A_LIST = 15;  // seconds for a file that tells what is there
    int MaxTryCount = 20;
    float WaitTryTime = 0.5f;  // seconds between two tries
    bool DisableHTTPServerCache = true;

private:
    std::string AddressOf(const std::string& file) const;
    void Prepare(WebRequest& request) const;
    bool Open(const BundleVersion& bundle, bool isFresh);

    std::string m_shippedFolder;
    std::vector<BundleVersion> m_shipped;
    BundleStore m_store{""};
};
