#pragma once
#include <string>
#include <string_view>
#include <vector>

/// Texts and lists that features remember for a character, written only when they change.
namespace UtilFunction {

std::string LoadLocalValue(std::string_view sKey, std::string_view sDefaultValue = {});
void SaveLocalValue(std::string_view sKey, std::string_view sValue);

// A list that cannot be read is logged and comes back empty. Records are stored with `ToJson`.
void LoadJsonIntList(std::string_view key, std::vector<int>& listDatas);
void SaveJsonListInt(std::string_view key, const std::vector<int>& listDatas);
void LoadJsonList(std::string_view key, std::vector<std::string>& listDatas);
void SaveJsonList(std::string_view key, const std::vector<std::string>& listDatas);

}  // namespace UtilFunction
