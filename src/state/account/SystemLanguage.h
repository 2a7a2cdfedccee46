#pragma once
#include <string_view>

/// The numbers by which the servers know languages.
namespace SystemLanguage {
inline constexpr int English = 10, Japanese = 22, Korean = 23, ChineseSimplified = 40,
                     ChineseTraditional = 41;
}

int LanguageCode(std::string_view name);        // of a value of Setting_Language; English when it names none
std::string_view LanguageName(int code);        // empty for a language that the client does not have
std::string_view SystemLanguageName(int code);  // of any that a device may have; "Unknown" for another number
