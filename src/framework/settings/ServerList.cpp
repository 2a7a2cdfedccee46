/*
 * Holds the addresses of the game, chat and PvP servers and of the downloads, and hands out those
 * in use. Environment and region together give a place in the list. The choice is made by the
 * first getSelectServerUrl and kept until SetInitServer drops it, as happens when the region
 * changes. Entries are returned by reference, so what a caller writes into one stays there for the
 * run.
 */
#include "framework/settings/ServerList.h"

#include "engine/base/Static.h"
#include "engine/device/Device.h"
#include "framework/AppState.h"
#include "framework/Application.h"
#include "framework/Logging.h"
#include "framework/settings/GameConfig.h"
#include "framework/settings/Region.h"

namespace {

/// The local server, then the test servers and the live ones of the regions in this order.
struct KnownServers {
    // The names in the constructor's loop follow this order, and PlaceOfRegion counts by it. One
    // more region would also move FIRST_LIVE.
    static constexpr const char* REGIONS[] = {"kr", "gl", "jp", "tw"};
    static constexpr int LOCAL_SERVER = 0, FIRST_TEST = 1, FIRST_LIVE = 5;
    static constexpr int LOCAL_GAME_PORT = 27'001, LOCAL_CHAT_PORT = 26'001, LOCAL_PVP_PORT = 30'001;
    static constexpr int GAME_PORT = 38'301, CHAT_PORT = 38'350, PVP_PORT = 38'360;

    KnownServers() {
        const std::string testPage = "https://test.tarrowind.example/download";
        list.push_back({"로컬서버", "127.0.0.1", LOCAL_GAME_PORT, "127.0.0.1", LOCAL_CHAT_PORT, "127.0.0.1",
                        LOCAL_PVP_PORT, testPage, testPage});
        // The local server has no download address, but its empty entry keeps both lists in step,
        // so that one place serves for both.
        downloads.emplace_back();
        for (std::string type : {"DQ", "Live"})
            for (size_t place = 0; std::string name : {"한국", "글로벌", "일본", "대만"}) {
                // All regions but "kr" share the pages of the "global" edition.
                std::string region = REGIONS[place++], edition = region == "kr" ? "kr" : "global";
                std::string domain =
                    Format("{0}-{1}.tarrowind.example", region, type == "DQ" ? "dq" : "live");
                std::string game = "game." + domain, talk = region == "kr" ? game : "talk." + domain;
                bool isLive = type == "Live";
                list.push_back(
                    {name + type, game, GAME_PORT, talk, CHAT_PORT, talk, PVP_PORT,
                     isLive ? "market://details?id=example.tarrowind." + edition : testPage + "/" + edition,
                     isLive ? "https://store.tarrowind.example/ios/" + edition : testPage + "/" + edition});
                downloads.push_back("https://cdn." + domain);
            }
    }

    // "Live" with "jp" gives 5 + 2 = 7; any type but "Live" counts from 1. A region that is not in
    // the list, such as an empty one, takes the place of "kr".
    static int PlaceOfRegion() {
        int first = UtilFunction::ServerType() == "Live" ? FIRST_LIVE : FIRST_TEST;
        auto found = std::ranges::find(REGIONS, UtilFunction::Region_Server());
        return first + (found == std::end(REGIONS) ? 0 : static_cast<int>(found - REGIONS));
    }

    std::vector<stServerUrl> list;
    std::vector<std::string> downloads;  // for each of them
    int selected = -1;
    std::string chosenWebBase;
};
Static<KnownServers> s_knownServers;

void TakeDebugAddress(std::string& host, int& port, const std::string& debugHost, int debugPort) {
    if (!debugHost.empty()) host = debugHost;
    if (debugPort > 0) port = debugPort;
}

}  // namespace

namespace UtilFunction {

stServerUrl& getSelectServerUrl() {
    KnownServers& known = *s_knownServers;
    const GameConfig& config = GetGameConfig();
    // Asking for the place may settle the region, which sets the selection back to -1. The place
    // is assigned only after that, so it holds.
    if (known.selected < 0)
        known.selected =
            config.isEdit_LocalServer ? KnownServers::LOCAL_SERVER : KnownServers::PlaceOfRegion();
    stServerUrl& server = known.list[static_cast<size_t>(known.selected)];
    // Done at every call, so a debug address wins over what was written into the entry in the
    // meantime. An empty host or a port of 0 leaves the entry's own.
    TakeDebugAddress(server._serverIp_Dev, server._serverPort_Dev, config.DebugGameServerIp,
                     config.DebugGameServerPort);
    TakeDebugAddress(server._chatserverIp_Dev, server._chatserverPort_Dev, config.DebugChatServerIp,
                     config.DebugChatServerPort);
    return server;
}

void SetInitServer() {
    s_knownServers->selected = -1;
}

int GetDebugGameServerNo() {
    return s_knownServers->selected;
}

std::string& Region_UpgradeUrl() {
    return getSelectServerUrl()._upgradeUrl_Android;
}

// Goes by the region and not by the selected server, so a client on the local server still
// downloads from its region's address.
std::string& Region_BundlesBaseUrlDown() {
    return s_knownServers->downloads[static_cast<size_t>(KnownServers::PlaceOfRegion())];
}

std::string& ChosenWebBase() {
    return s_knownServers->chosenWebBase;
}

std::string strBuildCount() {
    // The added space stands in for the letter while the region is empty. "Live" and "kr" give
    // "577LkA", and with the console log on and server 5 selected "577LkA_5".
    std::string tag = std::to_string(UserVersion_kr::buildCount) + ServerType()[0] +
                      (Region_Server() + " ")[0] + PLATFORM_NAME[0];
    return isConsoleLog() ? Format("{0}_{1}", tag, GetDebugGameServerNo()) : tag;
}

std::string BuildText() {
    return Format("v{0}_b{1}", UserVersion_kr::bundleVersion, strBuildCount());
}

void CopyDeviceIdentity() {
    Device::SetClipboard(BuildText() + "_" + Device::Now().id);
}

void OpenUpgradePage() {
    if (Region_UpgradeUrl().empty() || isShuttingDown()) return AppQuit();
    // Set before the page opens, so that a further call only quits and opens no second page.
    SetShuttingDown(true);
    Device::OpenUrl(Region_UpgradeUrl());
    AppQuit();  // a phone would end the client when the player comes back; a desk is never left
}

}  // namespace UtilFunction
