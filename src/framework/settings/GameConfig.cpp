#include "framework/settings/GameConfig.h"

#include <fstream>
#include <map>
#include <optional>

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "engine/base/Utf.h"
#include "framework/Logging.h"
#include "framework/settings/Region.h"

namespace {

constexpr char SECTION[] = "Tarrowind";

Static<UtilFunction::GameConfig> s_config;
Static<std::optional<bool>> s_scopewell;

std::string Trimmed(const std::string& text) {
    size_t from = text.find_first_not_of(" \t\r");
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(" \t\r") + 1 - from);
}

/// The client's section of the file. Upper and lower case are the same; of a key that stands twice, the first
/// counts.
class Section {
public:
    explicit Section(std::istream& file) {
        bool isOurs = false;
        for (std::string line; std::getline(file, line);) {
            line = Trimmed(line);
            if (line.starts_with("[") && line.ends_with("]"))
                isOurs = Upper(Trimmed(line.substr(1, line.size() - 2))) == Upper(SECTION);
            size_t equals = line.find('=');
            if (isOurs && equals != line.npos)
                m_values.emplace(Upper(Trimmed(line.substr(0, equals))), Trimmed(line.substr(equals + 1)));
        }
    }
    std::string Text(std::string_view key) const {
        auto found = m_values.find(Upper(key));
        return found == m_values.end() ? "" : found->second;
    }
    /// 0 when it is no number from 0 to `largest`.
    int Number(std::string_view key, int largest) const {
        int number = ParseInt(Text(key)).value_or(0);
        return number >= 0 && number <= largest ? number : 0;
    }

private:
    std::map<std::string, std::string> m_values;
};

UtilFunction::GameConfig Read(const Section& section) {
    constexpr int LARGEST_PORT = 65535;
    UtilFunction::GameConfig config;
    config.DebugServerStatus = section.Number("DebugServerStatus", 127);
    float shake = ParseFloat(section.Text("DebugShakeAcceleration")).value_or(0);
    if (shake > 0) config.DebugShakeAcceleration = shake;
    config.DebugLoginID = section.Text("DebugLoginID");
    config.DebugBundleBaseWeb = section.Text("DebugBundleBaseWeb");
    config.DebugGameServerIp = section.Text("DebugGameServerIp");
    config.DebugGameServerPort = section.Number("DebugGameServerPort", LARGEST_PORT);
    config.DebugChatServerIp = section.Text("DebugChatServerIp");
    config.DebugChatServerPort = section.Number("DebugChatServerPort", LARGEST_PORT);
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
        std::ifstream file(path + "/GameConfig.ini");
        if (!file) continue;
        Section section(file);
        config = Read(section);
        config.StepGameConfig = step;
        if (!section.Text("DebugCode").empty()) SetUserDebugCode(section.Number("DebugCode", 255));
    }
    *s_config = config;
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
