#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

/// A file of sections with lines "key=value". Upper and lower case are the same in sections and keys; of a
/// key that stands twice, the first counts. What stands before any section is in "ROOT". It has no comments.
class IniParser {
public:
    explicit IniParser(std::string iniPath);  // empty when there is no such file

    std::optional<std::string> GetSetting(std::string_view sectionName, std::string_view settingName) const;
    std::vector<std::string> EnumSection(std::string_view sectionName) const;
    void AddSetting(std::string_view sectionName, std::string_view settingName,
                    std::optional<std::string> settingValue = {});
    void DeleteSetting(std::string_view sectionName, std::string_view settingName);

    // False when it cannot be written.
    bool SaveSettings(const std::string& newFilePath) const;
    bool SaveSettings() const { return SaveSettings(iniFilePath); }

private:
    std::map<std::pair<std::string, std::string>, std::optional<std::string>> keyPairs;
    std::string iniFilePath;
};
