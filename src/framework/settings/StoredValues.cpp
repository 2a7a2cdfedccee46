/*
 * Loads and saves texts, numbers and lists as text in UserPrefs. Numbers and lists are turned into
 * text, lists as JSON by way of their FieldType, and everything saved passes through
 * SaveLocalValue.
 */
#include "framework/settings/StoredValues.h"

#include "engine/base/Numbers.h"
#include "engine/base/RecordJson.h"
#include "framework/Logging.h"
#include "framework/settings/UserPrefs.h"

namespace UtilFunction {

std::string LoadLocalValue(std::string_view sKey, std::string_view sDefaultValue) {
    return UserPrefs::PreGetString(sKey, sDefaultValue);
}
void SaveLocalValue(std::string_view sKey, std::string_view sValue) {
    // A missing key reads as empty text, so saving an empty text under a new key stores nothing.
    if (UserPrefs::PreGetString(sKey) != sValue) UserPrefs::PreSetString(sKey, sValue);
}
int LoadLocalInt(std::string_view key, int otherwise) {
    return ParseInt(LoadLocalValue(key)).value_or(otherwise);
}
void SaveLocalInt(std::string_view key, int value) {
    SaveLocalValue(key, std::to_string(value));
}

void LoadListOf(const FieldType& type, std::string_view key, void* list) {
    type.resize(list, 0);
    std::string stored = LoadLocalValue(key);
    if (stored.empty() || ListFromJson(type, list, stored)) return;
    // A failed read may have filled part of the list already.
    type.resize(list, 0);
    LogError("*** Error LoadJsonTutorial(), strload=" + stored + ", Exception=not a list of such values");
}
void SaveListOf(const FieldType& type, std::string_view key, const void* list) {
    SaveLocalValue(key, ListToJson(type, list));
}

}  // namespace UtilFunction
