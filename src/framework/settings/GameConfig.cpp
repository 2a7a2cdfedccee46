#include "framework/settings/GameConfig.h"

#include <fstream>
#include <optional>
#include <sstream>

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "framework/Logging.h"
#include "framework/settings/IniParser.h"
#include "framework/settings/Region.h"
#include "framework/time/NetworkTime.h"

namespace {

constexpr char SECTION[] = "Tarrowind";

Static<UtilFunction::GameConfig> s_config;
Static<std::optional<bool>> s_scopewell;

/// The client's section of the file.
class Section {
public:
    explicit Section(const std::string& path) : m_file(path) {}

    std::string Text(std::string_view key) const { return m_file.GetSetting(SECTION, key).value_or(""); }
    /// 0 when it is no number from 0 to `largest`.
    int Number(std::string_view key, int largest) const {
        int number = ParseInt(Text(key)).value_or(0);
        return number >= 0 && number <= largest ? number : 0;
    }

private:
    IniParser m_file;
};

UtilFunction::GameConfig Read(const Section& section) {
    constexpr int LARGEST_PORT = 65535;
    UtilFunction::GameConfig config;
    config.DebugServerStatus = section.Number("DebugServerStatus", 127);
    float shake = ParseFloat(section.Text("DebugShakeAcceleration")).value_or(0);
    if (shake > 0) config.DebugShakeAcceleration = shake;
    config.RegionRulesUrl = section.Text("RegionRulesUrl");
    config.DebugLoginID = section.Text("DebugLoginID");
    config.DebugBundleBaseWeb = section.Text("DebugBundleBaseWeb");
    config.DebugGameServerIp = section.Text("DebugGameServerIp");
    config.DebugGameServerPort = section.Number("DebugGameServerPort", LARGEST_PORT);
    config.DebugChatServerIp = section.Text("DebugChatServerIp");
    config.DebugChatServerPort = section.Number("DebugChatServerPort", LARGEST_PORT);
    config.TimeServers = section.Text("TimeServers");
    config.ReportKey = section.Text("ReportKey");
    config.ReportIV = section.Text("ReportIV");
    config.isEdit_LocalServer = !config.DebugGameServerIp.empty() || !config.DebugChatServerIp.empty();
    return config;
}

}  // namespace

namespace UtilFunction {

const GameConfig& GetGameConfig() {
    return *s_config;
}

void ReadGameConfig(const std::string& folder) {
    constexpr int NOT_FOUND = 9;
    GameConfig config{.StepGameConfig = NOT_FOUND};
    std::string path = folder;
    for (int step = 1; step <= 3 && config.StepGameConfig == NOT_FOUND; ++step, path += "/..") {
        std::string file = path + "/GameConfig.ini";
        if (!std::ifstream(file)) continue;
        Section section(file);
        config = Read(section);
        config.StepGameConfig = step;
        if (!section.Text("DebugCode").empty()) SetUserDebugCode(section.Number("DebugCode", 255));
    }
    *s_config = config;
    std::istringstream hosts(config.TimeServers);
    TimeServers().clear();
    for (std::string host; hosts >> host;) TimeServers().push_back({host});
    Log(
        Format(" ---> DebugLoadTime, name=UtilFunction, ReadGameConfig(), nOpenStep={0}, sectionName={1}, "
               "UserDebugCode={2}",
               config.StepGameConfig, SECTION, UserDebugCode()));
}

bool checkScopewell() {
    if (!*s_scopewell) *s_scopewell = ServerType() != "Live";
    return **s_scopewell;
}
void Set_checkScopewell(bool isShown) {
    *s_scopewell = isShown;
}

}  // namespace UtilFunction
