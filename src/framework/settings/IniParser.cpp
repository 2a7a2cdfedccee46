#include "framework/settings/IniParser.h"

#include <fstream>

#include "engine/base/Split.h"
#include "engine/base/Utf.h"
#include "engine/device/NewFile.h"

IniParser::IniParser(std::string iniPath) : iniFilePath(std::move(iniPath)) {
    constexpr std::string_view BYTE_ORDER_MARK = "\uFEFF";
    std::ifstream file(iniFilePath);
    std::string section = "ROOT";
    for (std::string read; std::getline(file, read);) {
        std::string_view line = read;
        if (line.starts_with(BYTE_ORDER_MARK)) line.remove_prefix(BYTE_ORDER_MARK.size());
        line = Trim(line);
        if (line.empty()) continue;
        if (line.starts_with("[") && line.ends_with("]")) {
            section = Upper(Trim(line.substr(1, line.size() - 2)));
            continue;
        }
        size_t equals = line.find('=');
        std::optional<std::string> value;
        if (equals != line.npos) value = std::string(Trim(line.substr(equals + 1)));
        keyPairs.try_emplace({section, Upper(Trim(line.substr(0, equals)))}, value);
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
