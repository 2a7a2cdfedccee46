#include "state/account/SystemLanguage.h"

#include <utility>

static constexpr std::pair<int, std::string_view> LANGUAGES[] = {
    {SystemLanguage::English, "English"},
    {SystemLanguage::Japanese, "Japanese"},
    {SystemLanguage::Korean, "Korean"},
    {SystemLanguage::ChineseSimplified, "ChineseSimplified"},
    {SystemLanguage::ChineseTraditional, "ChineseTraditional"},
};

int LanguageCode(std::string_view name) {
    for (auto [code, known] : LANGUAGES)
        if (known == name) return code;
    return SystemLanguage::English;
}

std::string_view LanguageName(int code) {
    for (auto [known, name] : LANGUAGES)
        if (known == code) return name;
    return {};
}
