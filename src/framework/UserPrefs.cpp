/*
 * Keeps small saved values in Settings, apart for each value of CurrentCSN(). Every call passes
 * its key through UserKey first, so reading, writing, testing and deleting agree on the stored
 * name.
 */
#include "framework/UserPrefs.h"

#include "engine/base/Format.h"
#include "engine/base/Settings.h"

namespace GameUserData::UserData::UserPrefs {

// While CurrentCSN() gives 7, "Sound" is stored as "7_Sound", but "Setting_Sound" as
// "Local_Setting_Sound", which stays the same when the CSN changes. Changing either form loses
// sight of values already stored.
std::string UserKey(std::string_view key) {
    if (key.starts_with("Setting_") || key.starts_with("Editor_")) return Format("Local_{0}", key);
    return Format("{0}_{1}", CurrentCSN(), key);
}
bool PreHasKey(std::string_view key) {
    return Settings::Has(UserKey(key));
}
void PreDeleteKey(std::string_view key) {
    Settings::Remove(UserKey(key));
}

void PreSetString(std::string_view key, std::string_view value) {
    Settings::SetText(UserKey(key), value);
}
std::string PreGetString(std::string_view key, std::string_view strDefault) {
    return Settings::GetText(UserKey(key), strDefault);
}
void PreSetInt(std::string_view key, int value) {
    Settings::SetInt(UserKey(key), value);
}
int PreGetInt(std::string_view key, int nValue) {
    return Settings::GetInt(UserKey(key), nValue);
}
void PreSetFloat(std::string_view key, float value) {
    Settings::SetFloat(UserKey(key), value);
}
float PreGetFloat(std::string_view key, float fValue) {
    return Settings::GetFloat(UserKey(key), fValue);
}

}  // namespace GameUserData::UserData::UserPrefs
