/*
 * Checks texts by character ranges and converts numbers, colours and bytes to or from text. The
 * checks share one path: Characters takes a text apart with NextCharacter, and IsIn compares each
 * character with a list of spans. E-mail addresses need an order of characters too, so IsMailPart
 * walks each side of the "@" on its own.
 */
#include "framework/values/TextHelpers.h"

#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "framework/Logging.h"

namespace {

struct Span {
    char32_t first, last;
};
constexpr Span DIGITS{'0', '9'}, SMALL{'a', 'z'}, LARGE{'A', 'Z'};
constexpr Span HANGUL{0xAC00, 0xD7A3}, HAN{0x4E00, 0x9FA5};

bool IsIn(char32_t c, std::initializer_list<Span> spans) {
    // Both ends belong to a span.
    return std::any_of(spans.begin(), spans.end(), [&](Span s) { return s.first <= c && c <= s.last; });
}

/// Whether `test` holds for every character, or for one of them.
template <class Test>
bool Characters(std::string_view text, bool all, Test test) {
    // NextCharacter moves the position on, so the loop has no step of its own. It stops at the
    // first character that decides; an empty text gives back the value of all.
    for (size_t at = 0; at < text.size();)
        if (test(NextCharacter(text, at)) != all) return !all;
    return all;
}

/// Words of small letters, digits and "-", parted by one other sign each; the local part also has "_".
bool IsMailPart(std::string_view part, bool isLocal) {
    auto isWord = [&](char32_t c) { return IsIn(c, {DIGITS, SMALL}) || c == '-' || (isLocal && c == '_'); };
    // Starting with false refuses a sign at the front, just as it refuses two in a row: "a.b"
    // passes, ".a" and "a..b" do not.
    bool wasWord = false;
    for (size_t at = 0; at < part.size();) {
        char32_t c = NextCharacter(part, at);
        bool is = isWord(c);
        if (c == '\n' || (!is && !wasWord)) return false;
        wasWord = is;
    }
    // Refuses an empty part and one that ends with a sign, such as "a.".
    return wasWord;
}

}  // namespace

namespace UtilFunction {

bool IsRegexMatch(std::string_view plainText, int type) {
    // Needed because Characters would say true for an empty text.
    if (plainText.empty()) return false;
    auto consistsOf = [&](std::initializer_list<Span> spans) {
        return Characters(plainText, true, [&](char32_t c) { return IsIn(c, spans); });
    };
    switch (type) {
        case 1:
            return consistsOf({DIGITS});
        case 2:
            return consistsOf({SMALL, LARGE});
        case 3:
            return consistsOf({HANGUL});
        case 4:
            return consistsOf({DIGITS, SMALL, LARGE});
        case 5:
            return consistsOf({DIGITS, SMALL, LARGE, HANGUL});
        case 6:
            return consistsOf({DIGITS, SMALL, LARGE, HAN});
        case 7:
            return consistsOf({DIGITS, SMALL, LARGE, HANGUL, HAN});
        case 8: {
            size_t sign = plainText.rfind('@');
            return sign != plainText.npos && IsMailPart(plainText.substr(0, sign), true) &&
                   IsMailPart(plainText.substr(sign + 1), false);
        }
        case 9:
            return consistsOf({HAN});
    }
    return false;
}

bool isRegexMatchName(std::string_view name) {
    constexpr Span HAN_ALL{0x4E00, 0x9FFF}, KANA{0x3040, 0x30FC}, CYRILLIC{0x0400, 0x052F};
    constexpr Span THAI{0x0E01, 0x0E3A}, THAI_REST{0x0E3F, 0x0E5B};
    // With all as false one matching character is enough, so "!a" passes and a name of spaces or
    // punctuation does not.
    return Characters(name, false, [&](char32_t c) {
        return IsIn(c, {DIGITS, SMALL, LARGE, HANGUL, HAN_ALL, KANA, CYRILLIC, THAI, THAI_REST});
    });
}

std::string_view GetStringObfuscator(std::string_view text) {
    // The size check keeps a lone "^" from counting as both marks. The result points into the
    // given text, which must outlive it.
    bool isMarked = text.size() > 1 && text.front() == '^' && text.back() == '^';
    return isMarked ? text.substr(1, text.size() - 2) : text;
}

std::string GetNumberComma(int pValue) {
    return Format("{0:#,##0}", pValue);
}
std::string GetSignNumberComma(int pValue, bool pSignPlus) {
    // The sign follows pSignPlus, not the number: 1234 with false reads -1,234.
    return Format(pSignPlus ? "{0:+#,##0}" : "{0:-#,##0}", pValue);
}

Color HexToColor(std::string_view hexstring) {
    if (hexstring.starts_with("#")) hexstring.remove_prefix(1);
    if (hexstring.starts_with("0x")) hexstring.remove_prefix(2);
    std::optional<Color> color;
    // Only exactly 8 digits keep their alpha; any other length from 6 up is cut to the first 6, so
    // "1122334" is read as #112233.
    if (hexstring.size() >= 6)
        color = Color::Parse("#" + std::string(hexstring.substr(0, hexstring.size() == 8 ? 8 : 6)));
    if (!color) LogWarning("*** Warning HexToColor hexstring=" + std::string(hexstring));
    return color.value_or(Color());
}

std::string ByteArrayToString(std::span<const uint8_t> bytes) {
    std::string text;
    // Two digits for each byte, so 10 and 255 give "0aff".
    for (uint8_t byte : bytes) text += Format("{0:x2}", byte);
    return text;
}

}  // namespace UtilFunction
