#pragma once
#include <string>

namespace UtilFunction {

/// What developers may set in the file GameConfig.ini:
///
///     [Tarrowind]
///     DebugCode=9
///     DebugGameServerIp=127.0.0.1
///     DebugGameServerPort=27001
struct GameConfig {
    int StepGameConfig = 0;     // 0: not read; 1 to 3: found in the folder, or in one above; 9: there is none
    int DebugServerStatus = 0;  // above 0: used in place of what the status file says
    float DebugShakeAcceleration = 3;  // how hard the device must be shaken to show the log
    std::string DebugLoginID;
    std::string DebugBundleBaseWeb;  // where content is downloaded from
    // Empty and 0: those of the chosen server.
    std::string DebugGameServerIp, DebugChatServerIp;
    int DebugGameServerPort = 0, DebugChatServerPort = 0;
    bool isEdit_LocalServer = false;  // one of them is given: then no region's server is chosen

    // What a deployment brings.
    std::string RegionRulesUrl;       // the page of the rules that Japan asks for
    std::string TimeServers;          // hosts, with blanks between
    std::string ReportKey, ReportIV;  // decipher the mail account for error reports; never logged
};
const GameConfig& GetGameConfig();

/// Looks for the file in that folder and the two above it, and applies its debug code.
void ReadGameConfig(const std::string& folder);

/// Whether the start shows the panel for developers: not on live servers, unless their status file says so.
bool checkScopewell();
void Set_checkScopewell(bool isShown);

}  // namespace UtilFunction
