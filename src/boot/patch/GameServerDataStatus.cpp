/*
 * Spreads what the status file says over the settings of the program. `Apply` takes the switches
 * for everyone first, then the entry for this build, which may override them, and settles the web
 * address of the bundles last. For most fields a blank means that the value from before stays, but
 * what counts as blank differs between the file and its entries.
 */
#include "boot/patch/GameServerDataStatus.h"

#include "boot/diagnostics/ErrorReports.h"
#include "boot/patch/BundleKeeper.h"
#include "engine/base/Describe.h"
#include "framework/Logging.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/Region.h"
#include "framework/settings/ServerList.h"
#include "util/ServerStatus.h"

DESCRIBE(ServerAddress, buildCount, serverStatus, checkAvailable, checkDebugCode, noticeTime, iosVersionCRC,
         checkSRDebugger, upgradeUrl, bundlesType, assetVersion, bundlesBaseWeb_gl, bundlesBaseWeb_jp,
         bundlesBaseWeb_tw, bundlesBaseWeb_kr, gameServerIp, gameServerIp_kr, gameServerIp_gl,
         gameServerIp_jp, gameServerIp_tw, gameServerPort, gameServerPort_kr, gameServerPort_gl,
         gameServerPort_jp, gameServerPort_tw, chatServerIp, chatServerIp_kr, chatServerIp_gl,
         chatServerIp_jp, chatServerIp_tw, chatServerPort, chatServerPort_kr, chatServerPort_gl,
         chatServerPort_jp, chatServerPort_tw, pvpServerIp, pvpServerIp_kr, pvpServerIp_gl, pvpServerIp_jp,
         pvpServerIp_tw, pvpServerPort, pvpServerPort_kr, pvpServerPort_gl, pvpServerPort_jp,
         pvpServerPort_tw)
DESCRIBE(GameServerDataStatus, minVersion, maxVersion, serverStatus, checkVersion, checktimeFrom, checktimeTo,
         noticeString, noticeTime, checkAvailable, checkDebugCode, iosVersionCRC, urlAppCafe, urlAppCafe_kr,
         urlAppCafe_jp, urlAppCafe_tw, urlAppCafe_gl, urlAppStore, urlBannerWeb, checkRecordStep,
         checkRecordDelayTime, checkRecordDelaySpeed, checkRecordDelayTryCount, checkWebRequestTimeout,
         checkMultiLoading, checkNetworkAsyncSocket, bundlesBaseWeb_gl, bundlesBaseWeb_jp, bundlesBaseWeb_tw,
         bundlesBaseWeb_kr, logmsg_From, logmsg_To, logmsg_Server, logmsg_ID, logmsg_PW, listServer_DQ,
         listServer_Live)

namespace {

bool IsGiven(const std::string& text) {
    return !text.empty();
}
// 0, negative numbers and anything above 65535 count as not given, so the port from before stays.
bool IsGiven(int port) {
    return port >= 1 && port <= UINT16_MAX;
}

template <class Store, class T>
void TakeIfGiven(Store& store, const T& value) {
    if (IsGiven(value)) store = value;
}

/// The field of that name, then the one for the player's region.
template <class T, class Store>
void TakeForRegion(Store& store, const Record& record, const std::string& name) {
    // The regional field comes second and so wins: in "kr", `gameServerPort` 7000 with
    // `gameServerPort_kr` 7100 ends at 7100, and with a blank regional field at 7000. The names
    // are put together as text, so the compiler will not notice when a field is renamed.
    for (const std::string& key : {name, name + "_" + UtilFunction::Region_Server()})
        if (const T* value = FieldOf<T>(record, key)) TakeIfGiven(store, *value);
}

void AddDebugCode(int code) {
    // Codes are added bit by bit and not taken away: 5 with 2 gives 7. What lies above the lowest
    // eight bits is cut off.
    if (code >= 1) UtilFunction::SetUserDebugCode((UtilFunction::UserDebugCode() | code) & UINT8_MAX);
}

void ApplySwitches(const GameServerDataStatus& file) {
    using namespace UtilFunction;
    // At the level of the file 0 means not given, so these three cannot be set back to 0 from
    // here; an entry can do that.
    if (file.serverStatus != 0) retServerStatus = static_cast<int8_t>(file.serverStatus);
    if (file.checkAvailable != 0) retCheckAvailable = static_cast<uint16_t>(file.checkAvailable);
    if (file.iosVersionCRC != 0) retIosVersionCRC = static_cast<int8_t>(file.iosVersionCRC);
    AddDebugCode(file.checkDebugCode);
    TakeIfGiven(urlAppStore, file.urlAppStore);
    TakeForRegion<std::string>(urlAppCafe, file, "urlAppCafe");
    // From here to `checkNetworkAsyncSocket` the values are copied as they are, zeros included. A
    // `checkRecordDelayTime` of 0, for one, turns off the watch for stalled downloads. The casts
    // keep 16 bits, so 65536 would arrive as 0.
    checkRecordStep = static_cast<uint16_t>(file.checkRecordStep);
    checkRecordDelayTime = static_cast<uint16_t>(file.checkRecordDelayTime);
    checkRecordDelaySpeed = file.checkRecordDelaySpeed;
    checkRecordDelayTryCount = static_cast<uint16_t>(file.checkRecordDelayTryCount);
    checkWebRequestTimeout = static_cast<uint16_t>(file.checkWebRequestTimeout);
    checkMultiLoading = static_cast<uint16_t>(file.checkMultiLoading);
    checkNetworkAsyncSocket = static_cast<uint16_t>(file.checkNetworkAsyncSocket);

    ErrorReports::MailAccount& mail = ErrorReports::Account();
    TakeIfGiven(mail.logmsg_From, file.logmsg_From);
    TakeIfGiven(mail.logmsg_To, file.logmsg_To);
    TakeIfGiven(mail.logmsg_Server, file.logmsg_Server);
    TakeIfGiven(mail.logmsg_ID, file.logmsg_ID);
    TakeIfGiven(mail.logmsg_PW, file.logmsg_PW);
}

void ApplyEntry(const ServerAddress& entry, BundleKeeper& keeper) {
    using namespace UtilFunction;
    TakeIfGiven(keeper.BundlesBasePathType, entry.bundlesType);
    TakeIfGiven(keeper._assetVersion, entry.assetVersion);
    TakeIfGiven(Region_UpgradeUrl(), entry.upgradeUrl);
    // A reference, so the addresses below go straight into the server that is selected at this
    // moment.
    stServerUrl& server = getSelectServerUrl();
    TakeForRegion<std::string>(server._serverIp_Dev, entry, "gameServerIp");
    TakeForRegion<int>(server._serverPort_Dev, entry, "gameServerPort");
    TakeForRegion<std::string>(server._chatserverIp_Dev, entry, "chatServerIp");
    TakeForRegion<int>(server._chatserverPort_Dev, entry, "chatServerPort");
    TakeForRegion<std::string>(server._pvpserverIp_Dev, entry, "pvpServerIp");
    TakeForRegion<int>(server._pvpserverPort_Dev, entry, "pvpServerPort");
    // In an entry -1 means not given, which leaves 0 free as a real value that overrides the file.
    // The two fields with `>= 0` pass over any negative number.
    if (entry.serverStatus != -1) retServerStatus = static_cast<int8_t>(entry.serverStatus);
    if (entry.checkAvailable != -1) retCheckAvailable = static_cast<uint16_t>(entry.checkAvailable);
    if (entry.iosVersionCRC >= 0) retIosVersionCRC = static_cast<int8_t>(entry.iosVersionCRC);
    if (entry.checkSRDebugger >= 0) Set_checkScopewell(static_cast<uint16_t>(entry.checkSRDebugger) > 0);
    AddDebugCode(entry.checkDebugCode);
}

/// This build's, or else the first; empty when there is none.
Ptr<ServerAddress> EntryOfBuild(const std::vector<Ptr<ServerAddress>>& entries) {
    // Empty pointers are skipped in the search, but the first entry is returned as it is, so the
    // caller has to check for null even when the list has entries.
    for (auto& entry : entries)
        if (entry && entry->buildCount == UserVersion_kr::buildCount) return entry;
    return entries.empty() ? nullptr : entries.front();
}

}  // namespace

bool GameServerDataStatus::IsBuildTooNew() const {
    // With a range of 100 to 110, build 110 is already too new and 109 is not. If both ends are
    // equal there is no range, and the answer is no.
    return minVersion < maxVersion && maxVersion <= UserVersion_kr::buildCount;
}

bool GameServerDataStatus::IsBuildAllowed() const {
    constexpr int FARTHEST_AHEAD = 1000;
    // For build 5000 a `minVersion` from 4000 to 5000 is allowed. 5001 asks for a newer build, and
    // 3999 is too far behind.
    return minVersion <= UserVersion_kr::buildCount &&
           minVersion >= UserVersion_kr::buildCount - FARTHEST_AHEAD;
}

void GameServerDataStatus::Apply() {
    BundleKeeper& keeper = *BundleKeeper::Instance();
    ApplySwitches(*this);
    std::string webBase;
    // Gathered in a local first, so that the entry can override the file before the keeper sees a
    // result.
    TakeForRegion<std::string>(webBase, *this, "bundlesBaseWeb");
    if (auto entry = EntryOfBuild(UtilFunction::ServerType() == "Live" ? listServer_Live : listServer_DQ)) {
        ApplyEntry(*entry, keeper);
        TakeForRegion<std::string>(webBase, *entry, "bundlesBaseWeb");
        // Written over the file's own value, so later readers of `noticeTime` get the one for this
        // build.
        if (entry->noticeTime != -1) noticeTime = entry->noticeTime;
    }
    // An address that already names a region is used whole; "B" alone becomes "B/region_gl/Live"
    // or its like. If neither the file nor the entry gives one, the keeper's address stays.
    if (!webBase.empty())
        keeper._bundlesBaseUrlWeb =
            webBase.find("/region_") == webBase.npos ? BundleKeeper::ForRegion(webBase) : webBase;
    // Has to come after the web base is set, because without a banner address of its own the
    // banner uses that base.
    UtilFunction::urlBannerWeb = urlBannerWeb.empty() ? keeper.BundlesBaseUrlWeb() : urlBannerWeb;
}
