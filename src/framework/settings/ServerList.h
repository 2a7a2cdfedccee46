#pragma once
#include <string>

/// Where the servers of one region and environment are. The status file may say otherwise.
struct stServerUrl {
    std::string _server_Desc;
    std::string _serverIp_Dev;
    int _serverPort_Dev = 0;
    std::string _chatserverIp_Dev;
    int _chatserverPort_Dev = 0;
    std::string _pvpserverIp_Dev;
    int _pvpserverPort_Dev = 0;
    std::string _upgradeUrl_Android, _upgradeUrl_iOS;  // the game's page in the stores
};

namespace UtilFunction {

/// The client tells servers and logs that it runs on this.
inline constexpr const char* PLATFORM_NAME = "Android";

stServerUrl& getSelectServerUrl();
void SetInitServer();        // the next one to ask chooses anew
int GetDebugGameServerNo();  // its place in the list; -1 while none is chosen

std::string& Region_UpgradeUrl();
/// From where this region and environment download.
std::string& Region_BundlesBaseUrlDown();
/// What `--server` has named: the status file lies under this address, whatever the region.
std::string& ChosenWebBase();

/// The build in a word, such as "577LkA": its number, environment, region and platform.
std::string strBuildCount();
std::string BuildText();    // "v2.10.000_b577LkA"
void CopyDeviceIdentity();  // that and the device's id, to the clipboard: testers are let in by it

/// Leaves for the game's page in the store; without one the client quits.
void OpenUpgradePage();

}  // namespace UtilFunction
