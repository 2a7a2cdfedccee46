/*
 * Puts the owner in front of each key and passes the value on to Settings. Every function here
 * that takes a key goes through UserKey, so that reading, writing, testing and deleting meet the
 * same entry.
 */
#include "framework/settings/UserPrefs.h"

#include <cstring>

#include "engine/base/Format.h"
#include "engine/base/Settings.h"
#include "engine/base/Utf.h"
#include "framework/Logging.h"

static_assert(std::endian::native == std::endian::little, "stored UTF-16 has its low byte in front");

namespace GameUserData::UserData::UserPrefs {

// "Setting_Sound" becomes "Local_Setting_Sound"; "Shop" becomes "12_Shop" for character 12, and
// "0_Shop" before login. The same key thus reads another value once the character changes.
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

void PreSet64String(std::string_view key, std::string_view data) {
    std::u16string units = ToUtf16(data);
    // The bytes go in as they lie in memory, two for each unit: "ab" is stored as "YQBiAA==".
    PreSetString(key, ToBase64({reinterpret_cast<const char*>(units.data()), units.size() * 2}));
}
std::string PreGet64String(std::string_view key, std::string_view strDefault) {
    std::string stored = PreGetString(key);
    if (stored.empty()) return std::string(strDefault);
    auto bytes = FromBase64(stored);
    // An odd number of bytes cannot be whole UTF-16 units.
    if (!bytes || bytes->size() % 2 != 0) {
        UtilFunction::LogError(Format("*** Error UserPrefs::PreGet64String(), key={0} cannot be read", key));
        return std::string(strDefault);
    }
    std::u16string units(bytes->size() / 2, 0);
    // Copied, since the decoded bytes need not be aligned for char16_t.
    std::memcpy(units.data(), bytes->data(), bytes->size());
    return ToUtf8(units);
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
