/*
 * Translates between the numbers of system languages and their names. SystemLanguageName covers
 * the whole table, while LanguageCode and LanguageName keep to the languages in CLIENT_LANGUAGES.
 * Those two treat any other language differently: a name falls back to English, but a number gives
 * an empty name, which OptionData takes as a sign to change nothing.
 */
#include "state/account/SystemLanguage.h"

#include <algorithm>

// A language must stand here to be accepted by LanguageCode and LanguageName; an entry in the name
// table alone is not enough.
static constexpr int CLIENT_LANGUAGES[] = {SystemLanguage::English, SystemLanguage::Japanese,
                                           SystemLanguage::Korean, SystemLanguage::ChineseSimplified,
                                           SystemLanguage::ChineseTraditional};

std::string_view SystemLanguageName(int code) {
    // The position is the code, counted from 0: 10 is English, 23 Korean and 41
    // ChineseTraditional. Putting in or taking out a name in the middle would shift the meaning of
    // every number behind it.
    constexpr std::string_view NAMES[] = {"Afrikaans",
                                          "Arabic",
                                          "Basque",
                                          "Belarusian",
                                          "Bulgarian",
                                          "Catalan",
                                          "Chinese",
                                          "Czech",
                                          "Danish",
                                          "Dutch",
                                          "English",
                                          "Estonian",
                                          "Faroese",
                                          "Finnish",
                                          "French",
                                          "German",
                                          "Greek",
                                          "Hebrew",
                                          "Hungarian",
                                          "Icelandic",
                                          "Indonesian",
                                          "Italian",
                                          "Japanese",
                                          "Korean",
                                          "Latvian",
                                          "Lithuanian",
                                          "Norwegian",
                                          "Polish",
                                          "Portuguese",
                                          "Romanian",
                                          "Russian",
                                          "SerboCroatian",
                                          "Slovak",
                                          "Slovenian",
                                          "Spanish",
                                          "Swedish",
                                          "Thai",
                                          "Turkish",
                                          "Ukrainian",
                                          "Vietnamese",
                                          "ChineseSimplified",
                                          "ChineseTraditional"};
    // The signed size keeps the comparison with an int free of conversions; -1 and 42 both give
    // "Unknown".
    return code >= 0 && code < std::ssize(NAMES) ? NAMES[code] : "Unknown";
}

int LanguageCode(std::string_view name) {
    // Compares the given name with the table's name for each client language, letter case
    // included: "Japanese" is found as 22, while "French" gives English although the table has it.
    auto known = std::ranges::find(CLIENT_LANGUAGES, name, SystemLanguageName);
    return known == std::end(CLIENT_LANGUAGES) ? SystemLanguage::English : *known;
}

std::string_view LanguageName(int code) {
    // The client's list is asked first, so 14 gives an empty name and not "French". The views
    // point to string literals and stay valid after the call.
    return std::ranges::count(CLIENT_LANGUAGES, code) ? SystemLanguageName(code) : "";
}
