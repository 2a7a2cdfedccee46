#include "framework/StoredValues.h"

#include <nlohmann/json.hpp>

#include "framework/Logging.h"
#include "framework/UserPrefs.h"

namespace UtilFunction {

std::string LoadLocalValue(std::string_view sKey, std::string_view sDefaultValue) {
    return UserPrefs::PreGetString(sKey, sDefaultValue);
}
void SaveLocalValue(std::string_view sKey, std::string_view sValue) {
    if (UserPrefs::PreGetString(sKey) != sValue) UserPrefs::PreSetString(sKey, sValue);
}

void LoadJsonIntList(std::string_view key, std::vector<int>& listDatas) {
    listDatas.clear();
    std::string stored = UserPrefs::PreGetString(key);
    if (stored.empty()) return;
    try {
        listDatas = nlohmann::json::parse(stored).at("list").get<std::vector<int>>();
    } catch (const std::exception& error) {
        LogError("*** Error LoadJsonTutorial(), strload=" + stored + ", Exception=" + error.what());
    }
}
void SaveJsonListInt(std::string_view key, const std::vector<int>& listDatas) {
    nlohmann::json wrapped;
    wrapped["list"] = listDatas;
    SaveLocalValue(key, wrapped.dump());
}

}  // namespace UtilFunction
