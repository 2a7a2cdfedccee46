#include "framework/settings/IniParser.h"

#include <fstream>

#include "engine/base/Utf.h"
#include "engine/device/NewFile.h"

std::string TrimBlanks(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n";
    size_t from = text.find_first_not_of(BLANKS);
    return std::string(from == text.npos ? "" : text.substr(from, text.find_last_not_of(BLANKS) + 1 - from));
}

IniParser::IniParser(std::string iniPath) : iniFilePath(std::move(iniPath)) {
    constexpr std::string_view BYTE_ORDER_MARK = "\uFEFF";
    std::ifstream file(iniFilePath);
    std::string section = "ROOT";
    for (std::string line; std::getline(file, line);) {
        line = TrimBlanks(line.substr(line.starts_with(BYTE_ORDER_MARK) ? BYTE_ORDER_MARK.size() : 0));
        if (line.empty()) continue;
        if (line.starts_with("[") && line.ends_with("]")) {
            section = Upper(TrimBlanks(line.substr(1, line.size() - 2)));
            continue;
        }
        size_t equals = line.find('=');
        std::optional<std::string> value;
        if (equals != line.npos) value = TrimBlanks(line.substr(equals + 1));
        keyPairs.try_emplace({section, Upper(TrimBlanks(line.substr(0, equals)))}, value);
    }
}

std::optional<std::string> IniParser::GetSetting(std::string_view sectionName,
                                                 std::string_view settingName) const {
    auto found = keyPairs.find({Upper(sectionName), Upper(settingName)});
    return found == keyPairs.end() ? std::nullopt : found->second;
}

std::vector<std::string> IniParser::EnumSection(std::string_view sectionName) const {
    std::vector<std::string> keys;
    for (auto& [pair, value] : keyPairs)
        if (pair.first == Upper(sectionName)) keys.push_back(pair.second);
    return keys;
}

void IniParser::AddSetting(std::string_view sectionName, std::string_view settingName,
                           std::optional<std::string> settingValue) {
    keyPairs[{Upper(sectionName), Upper(settingName)}] = std::move(settingValue);
}

void IniParser::DeleteSetting(std::string_view sectionName, std::string_view settingName) {
    keyPairs.erase({Upper(sectionName), Upper(settingName)});
}

bool IniParser::SaveSettings(const std::string& newFilePath) const {
    std::map<std::string, std::string> sections;
    for (auto& [pair, value] : keyPairs)
        sections[pair.first] += pair.second + (value ? "=" + *value : "") + "\r\n";
    std::string text;
    for (auto& [name, lines] : sections) text += "[" + name + "]\r\n" + lines + "\r\n";
    NewFile file(newFilePath);
    return file.Write(text) && file.Finish();
}
