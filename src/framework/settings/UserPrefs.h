#pragma once
#include <string>
#include <string_view>

/// What the client remembers between runs. A key that begins with "Setting_" or "Editor_" belongs to the
/// device, any other to the character that is logged in.
namespace GameUserData::UserData::UserPrefs {

std::string UserKey(std::string_view key);  // as it is stored
int CurrentCSN();  // the character's number, 0 before login; answered by the player's state
bool PreHasKey(std::string_view key);
void PreDeleteKey(std::string_view key);

void PreSetString(std::string_view key, std::string_view value);
std::string PreGetString(std::string_view key, std::string_view strDefault = {});
/// Texts as Base64 of their UTF-16. What is stored and cannot be read gives `strDefault`, and a line in the
/// log.
void PreSet64String(std::string_view key, std::string_view data);
std::string PreGet64String(std::string_view key, std::string_view strDefault = {});
void PreSetInt(std::string_view key, int value);
int PreGetInt(std::string_view key, int nValue = 0);
void PreSetFloat(std::string_view key, float value);
float PreGetFloat(std::string_view key, float fValue = 0);

}  // namespace GameUserData::UserData::UserPrefs

namespace UserPrefs = GameUserData::UserData::UserPrefs;
