/*
 * Reads developer settings from an ini file near the given folder into one shared `s_config`,
 * which the rest of the client gets as a constant reference. Each read replaces the whole
 * configuration, so nothing of an earlier one remains. The debug code goes to the logging instead.
 */
#include "framework/GameConfig.h"

#include <fstream>
#include <map>

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Static.h"
#include "framework/Logging.h"

namespace {

Static<UtilFunction::GameConfig> s_config;

// Also takes off the "\r" that files with Windows line ends leave behind after `getline`.
std::string Trimmed(const std::string& text) {
    size_t from = text.find_first_not_of(" \t\r");
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(" \t\r") + 1 - from);
}

/// The keys of the client's section; others, and lines that are none, are skipped.
std::map<std::string, std::string> ReadSection(std::istream& file) {
    std::map<std::string, std::string> values;
    bool isOurs = false;
    for (std::string line; std::getline(file, line);) {
        line = Trimmed(line);
        // Any other section header switches reading off again, until ours comes back.
        if (line.starts_with("[")) isOurs = line == "[Tarrowind]";
        size_t equals = line.find('=');
        // Splits at the first "=" only: "a=b=c" gives key "a" and value "b=c". Of equal keys the
        // last one counts.
        if (isOurs && equals != line.npos)
            values[Trimmed(line.substr(0, equals))] = Trimmed(line.substr(equals + 1));
    }
    return values;
}

}  // namespace

namespace UtilFunction {

const GameConfig& GetGameConfig() {
    return *s_config;
}

void ReadGameConfig(const std::string& folder) {
    GameConfig config{.StepGameConfig = 9};
    std::string path = folder;
    // Looks in the folder, then one and two levels above it. The first file that opens ends the
    // search, even if it lacks our section; without any, the step stays 9.
    for (int step = 1; step <= 3; ++step, path += "/..") {
        std::ifstream file(path + "/GameConfig.ini");
        if (!file) continue;
        auto values = ReadSection(file);
        // A key that is missing, or whose value is no number, gives 0.
        auto number = [&](const char* key) { return ParseInt(values[key]).value_or(0); };
        config = {.StepGameConfig = step,
                  .DebugServerStatus = number("DebugServerStatus"),
                  .DebugLoginID = values["DebugLoginID"],
                  .DebugBundleBaseWeb = values["DebugBundleBaseWeb"],
                  .DebugGameServerIp = values["DebugGameServerIp"],
                  .DebugChatServerIp = values["DebugChatServerIp"],
                  .DebugGameServerPort = number("DebugGameServerPort"),
                  .DebugChatServerPort = number("DebugChatServerPort")};
        // Only when the key has a value: otherwise a file without it would set the code to 0 and
        // switch logs off.
        if (!values["DebugCode"].empty()) SetUserDebugCode(number("DebugCode"));
        break;
    }
    *s_config = config;
    Log(Format(" ---> DebugLoadTime, ReadGameConfig(), nOpenStep={0}, UserDebugCode={1}",
               config.StepGameConfig, UserDebugCode()));
}

}  // namespace UtilFunction
