/*
 * Works out where the bundles lie on the web, fetches the list of their versions and puts single
 * bundles into use. A bundle is looked for beside the program first, then among the downloads,
 * then on the server, and `Open` is the gate for all three. The addresses are put together anew
 * for each request from the fields of the status file, so those have to be filled before the first
 * download.
 */
#include "boot/patch/BundleKeeper.h"

#include <filesystem>
#include <fstream>

#include "boot/Content.h"
#include "data/LoadedBundles.h"
#include "data/UICacheTexture.h"
#include "engine/base/Static.h"
#include "engine/objects/Scenes.h"
#include "framework/DownloadLog.h"
#include "framework/Logging.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "util/ServerStatus.h"

static constexpr char VERSION_FILE[] = "Versions.txt";

static std::string FailureOf(const WebRequest& request) {
    return request.Error().empty() ? Format("HTTP {0}", request.Status()) : request.Error();
}

Ref<BundleKeeper> BundleKeeper::Instance() {
    static Static<Ref<BundleKeeper>> s_keeper;
    if (!*s_keeper) {
        *s_keeper = Object::Make("BundleKeeper")->Add<BundleKeeper>();
        Scenes::Keep((*s_keeper)->GetObject());
        (*s_keeper)->SetFolders(Content::Folder(), Content::Folder() + "/../downloads");
    }
    return *s_keeper;
}

void BundleKeeper::SetFolders(const std::string& shipped, const std::string& downloads) {
    m_shippedFolder = shipped;
    m_store = BundleStore(downloads);
    // Emptied first: if the version file is missing or cannot be read, nothing counts as shipped,
    // and bundles come from the downloads or the server instead.
    m_shipped.clear();
    // The packer's own version file has their check sums, so no start has to read them through.
    if (std::ifstream file{shipped + "/" + VERSION_FILE})
        m_shipped = BundleStore::ReadVersions(std::string(std::istreambuf_iterator<char>(file), {}))
                        .value_or(m_shipped);
}

// Addresses

std::string BundleKeeper::ForRegion(const std::string& base) {
    // With base "B", region "jp" and type "Live" this gives "B/region_gl/Live": all regions but
    // "kr" share "gl", and the type "None" is filed under "DQ".
    std::string type = UtilFunction::ServerType();
    return Format("{0}/region_{1}/{2}", base, UtilFunction::Region_Server() == "kr" ? "kr" : "gl",
                  type == "None" ? "DQ" : type);
}

std::string BundleKeeper::BundlesBaseUrlWeb() const {
    using namespace UtilFunction;
    // The first that is not empty wins: the status file, the debug setting while debugging, the
    // base that was chosen, and last the region's own.
    if (!_bundlesBaseUrlWeb.empty()) return _bundlesBaseUrlWeb;
    if (IsDebugTime() && !GetGameConfig().DebugBundleBaseWeb.empty())
        return GetGameConfig().DebugBundleBaseWeb;
    return ChosenWebBase().empty() ? ForRegion(Region_BundlesBaseUrlDown()) : ChosenWebBase();
}

std::string BundleKeeper::BundlesBaseUrlVersions() const {
    // A version from the status file goes before those built into the program. Without one, any
    // server type other than "Live" gets the DQ version.
    if (!_assetVersion.empty()) return _assetVersion;
    bool isKorea = UtilFunction::Region_Server() == "kr";
    if (UtilFunction::ServerType() == "Live")
        return isKorea ? UserVersion_kr::assetVersion_Live_Android
                       : UserVersion_jp::assetVersion_Live_Android;
    return isKorea ? UserVersion_kr::assetVersion_DQ_Android : UserVersion_jp::assetVersion_DQ_Android;
}

BundleKeeper::_tagResBundleType BundleKeeper::StatusResBundleType() const {
    using enum _tagResBundleType;
    // Only the beginning of the text counts. An empty or unknown type means `WebDown`, so a status
    // file that says nothing leaves downloads on.
    if (BundlesBasePathType.starts_with("StreamingAssets")) return StreamingAssets;
    return BundlesBasePathType.starts_with("NoResBundle") ? NoResBundle : WebDown;
}

// For base "B/region_gl/Live", version "V" and platform "P", the version file is at
// "B/region_gl/Live/V/P/Versions.txt".
std::string BundleKeeper::AddressOf(const std::string& file) const {
    return Format("{0}/{1}/{2}", GetBundlesBasePath(), UtilFunction::PLATFORM_NAME, file);
}

void BundleKeeper::AskPastCaches(WebRequest& request) const {
    if (!DisableHTTPServerCache) return;
    request.SetHeader("Cache-Control", "no-cache, no-store, must-revalidate");
    request.SetHeader("Pragma", "no-cache");
    request.SetHeader("Expires", "0");
}

void BundleKeeper::Prepare(WebRequest& request) const {
    AskPastCaches(request);
    request.SetHeader(
        "Pragma",  // the delivery network then says where its answer came from
        "akamai-x-get-request-id, akamai-x-cache-on, akamai-x-cache-remote-on, akamai-x-check- cacheable, "
        "akamai-x-get-cache-key, akamai-x-get-extracted-values, akamai-x-get-nonces, "
        "akamai-x-get-true-cache-key, akamai-x-serial-no");
    request.SetTimeout(UtilFunction::checkWebRequestTimeout);
}

// The version file

void BundleKeeper::DownloadVersions(std::function<void(const std::string&)> finished, Failed error) {
    using namespace UtilFunction;
    auto fail = [error](const std::string& message) {
        LogWarning(message);
        error(message);
    };
    auto request = WebRequest::Get(AddressOf(VERSION_FILE));
    Prepare(*request);
    // Has to follow `Prepare`, which sets the general time limit that this one replaces.
    request->SetTimeout(LONGEST_FOR_A_LIST);
    request->Send(Safe([=, this, start = LogTime()](WebRequest& answer) {
        bool isFine = answer.IsFine();
        Vask_SendDownloadLog(isFine ? VaskDownloadType::Donload : VaskDownloadType::Fail, VERSION_FILE,
                             isFine ? static_cast<int>(answer.Received()) : 0, LogTime() - start);
        if (!isFine)
            return fail(Format("{0} DownloadVersionsCoroutine(),\n wr.error={1}\n wr.url={2}",
                               answer.Error().empty() ? "*** Error" : "Download_error", FailureOf(answer),
                               answer.Url()));
        auto versions = BundleStore::ReadVersions(answer.Body());
        if (!versions)
            return fail(
                "*** Error BundleKeeper::ReadBundleVersion() Versions.txt Unable to parse version JSON");
        // Replaced only once the whole file has been parsed, so a failed request or a broken file
        // leaves the former list standing.
        BundleVersionData = std::move(*versions);
        finished(answer.Body());
    }));
}

// Bundles

bool BundleKeeper::IsShipped(const BundleVersion& bundle) const {
    // The check sum is compared with the packer's list and not computed, while the size is read
    // from the disk. For a missing file `file_size` with an error code returns the largest value
    // instead of throwing, so the comparison simply fails.
    auto own = std::ranges::find(m_shipped, bundle.name, &BundleVersion::name);
    std::error_code missing;
    return own != m_shipped.end() && own->crc == bundle.crc &&
           std::filesystem::file_size(m_shippedFolder + "/" + bundle.name, missing) == bundle.size;
}

/// False when it is not on the device, or damaged. `isFresh`: it has just been downloaded.
bool BundleKeeper::Open(const BundleVersion& bundle, bool isFresh) {
    Ptr<Bundle> opened;
    // A shipped file that matches on paper may still fail to open; the downloads then get their
    // turn. A fresh download goes straight to the store.
    if (!isFresh && IsShipped(bundle))
        opened = BundleStore::OpenFile(m_shippedFolder + "/" + bundle.name, bundle);
    if (opened)
        m_store.Remove(bundle.name);  // downloaded for an older program
    else
        opened = m_store.Open(bundle);
    if (!opened) return false;
    Ptr<Bundle> inUse = LoadedBundles::Find(bundle.name);
    // The same file is not put into use twice. A fresh download is the exception, since its
    // content may be new even under the old path.
    if (isFresh || !inUse || inUse->Path() != opened->Path()) Content::Use(bundle.name, opened);
    return true;
}

Routine BundleKeeper::DownloadBundleTry(CheckBundle bundle, std::function<void()> finished, Failed error,
                                        Started started) {
    using namespace UtilFunction;
    // A bundle marked for update skips the device altogether. One that should be at hand but does
    // not open falls through to the download below.
    bool isOpen = !bundle.isUpdateData && Open(bundle, false);
    std::string failure;
    // With 20 tries and half a second between them, the pauses add up to 19 × 0.5 = 9.5 seconds
    // before the bundle is given up.
    for (int tryCount = 0; !isOpen && tryCount < MaxTryCount; ++tryCount) {
        if (tryCount > 0) co_await Seconds(WaitTryTime);
        Ptr<WebRequest> request = m_store.Download(bundle, AddressOf(bundle.name));
        Prepare(*request);
        auto progress = New<DownloadProgress>(request, bundle, tryCount);
        // Handed over before the request is sent, so the receiver can ask for progress from the
        // first frame. Its asking is also what gets a stalled try cancelled.
        started(progress);
        request->Send();
        while (!request->IsDone()) co_await NextFrame();

        // A complete answer is not enough: the file must open too, or the try counts as failed and
        // the bundle is fetched again.
        isOpen = request->IsFine() && Open(bundle, true);
        Vask_SendDownloadLog_Add(isOpen ? VaskDownloadType::Complete : VaskDownloadType::Fail, bundle.name,
                                 static_cast<int>(bundle.size), LogTime() - progress->beginLogTime,
                                 bundle.isUpdateData);
        if (isOpen) break;
        failure = (request->IsFine() ? "#24, Error loading bundle" : "#23, " + FailureOf(*request)) +
                  "\n wr.url=" + request->Url();
        LogWarning(
            Format("*** Error BundleKeeper::DownloadBundleTryCoroutine() #25 bundleName={0}, tryCount={1}, "
                   "MaxTryCount={2}, {3}",
                   bundle.name, tryCount, MaxTryCount, failure));
        if (request->IsUnsaved()) {  // which another try will not change
            // Begins differently from "Download_error", so the receiver can tell a full or failing
            // disk from a bad line.
            error(Format("Storage_error bundle={0}, error={1}", bundle.name, failure));
            co_return;
        }
    }
    if (!isOpen) {
        error(Format("Download_error bundle={0}, tryCount={1}, MaxTryCount={1}, error={2}", bundle.name,
                     MaxTryCount, failure));
        co_return;
    }
    // Bundles opened from the device pass through here too, so each success takes at least this
    // long.
    co_await Seconds(0.1f);
    finished();
}

void BundleKeeper::UnloadBundle(const std::string& bundleName) {
    Content::Close(bundleName);
}

void BundleKeeper::UnloadAllBundles() {
    for (auto& name : Content::Names()) UnloadBundle(name);
}

// Clearing the type takes `StatusResBundleType` back to `WebDown` until a status file sets it
// again. The web base and the asset version from the status file stay.
void BundleKeeper::UnloadAllVersions() {
    UnloadAllBundles();
    BundleVersionData.clear();
    BundlesBasePathType.clear();
}

void UtilFunction::ClearCache() {
    BundleKeeper::Instance()->CleanBundlesCache();
    UICacheTexture::ClearCache();
}
