/*
 * Stores texts under keys, and lists as JSON texts under the same kind of key. Both list types
 * share the Load and Save templates, and saving ends in SaveLocalValue(), which compares before it
 * writes.
 */
#include "framework/StoredValues.h"

#include <nlohmann/json.hpp>

#include "framework/Logging.h"
#include "framework/UserPrefs.h"

namespace {

template <class T>
void Load(std::string_view key, std::vector<T>& list) {
    // Emptied first, so that a missing or broken text cannot leave the caller's old entries in
    // place.
    list.clear();
    std::string stored = UserPrefs::PreGetString(key);
    if (stored.empty()) return;
    try {
        // A missing "list" or an entry of the wrong type throws too. The list is assigned only
        // after all entries were converted, so it is never half filled.
        list = nlohmann::json::parse(stored).at("list").get<std::vector<T>>();
    } catch (const std::exception& error) {
        UtilFunction::LogError("*** Error LoadJsonTutorial(), strload=" + stored +
                               ", Exception=" + error.what());
    }
}

template <class T>
void Save(std::string_view key, const std::vector<T>& list) {
    nlohmann::json wrapped;
    // The numbers 3 and 5 are stored as {"list":[3,5]}, the shape that Load expects.
    wrapped["list"] = list;
    UtilFunction::SaveLocalValue(key, wrapped.dump());
}

}  // namespace

namespace UtilFunction {

std::string LoadLocalValue(std::string_view sKey, std::string_view sDefaultValue) {
    return UserPrefs::PreGetString(sKey, sDefaultValue);
}
void SaveLocalValue(std::string_view sKey, std::string_view sValue) {
    if (UserPrefs::PreGetString(sKey) != sValue) UserPrefs::PreSetString(sKey, sValue);
}

void LoadJsonIntList(std::string_view key, std::vector<int>& listDatas) {
    Load(key, listDatas);
}
void SaveJsonListInt(std::string_view key, const std::vector<int>& listDatas) {
    Save(key, listDatas);
}
void LoadJsonList(std::string_view key, std::vector<std::string>& listDatas) {
    Load(key, listDatas);
}
void SaveJsonList(std::string_view key, const std::vector<std::string>& listDatas) {
    Save(key, listDatas);
}

}  // namespace UtilFunction
