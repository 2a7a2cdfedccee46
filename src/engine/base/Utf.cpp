/*
 * Converts between UTF-8 and UTF-16, measures and cuts UTF-8 in UTF-16 units, changes the case of
 * letters and codes Base64. `NextCharacter` does the decoding wherever UTF-8 is read, and
 * `AppendCharacter` the encoding. Broken input stops neither: a bad byte reads as U+FFFD and
 * decoding goes on at the byte after it.
 */
#include "engine/base/Utf.h"

#include <algorithm>
#include <cstdint>

namespace {

constexpr char32_t BAD = 0xFFFD;

bool IsHighHalf(char32_t unit) {
    return unit >= 0xD800 && unit < 0xDC00;
}
bool IsLowHalf(char32_t unit) {
    return unit >= 0xDC00 && unit < 0xE000;
}

/// The byte at which unit `position` begins, or the character that it lies in.
size_t ByteOf(std::string_view text, int64_t position) {
    size_t at = 0;
    while (at < text.size()) {
        size_t next = at;
        // Characters above U+FFFF take two units. In "a😀b" units 1 and 2 both lead to byte 1, and
        // unit 3 to byte 5; past the end it is the size.
        position -= NextCharacter(text, next) > 0xFFFF ? 2 : 1;
        if (position < 0) return at;
        at = next;
    }
    return at;
}

template <class Change>
std::string ChangeLetters(std::string_view text, Change change) {
    std::string result;
    for (size_t at = 0; at < text.size();) {
        size_t start = at;
        char32_t character = NextCharacter(text, at);
        char32_t changed = change(character);
        // Unchanged characters are copied as bytes, so broken ones stay as they are instead of
        // turning into U+FFFD.
        if (changed == character)
            result += text.substr(start, at - start);
        else
            AppendCharacter(result, changed);
    }
    return result;
}

constexpr char BASE64[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

}  // namespace

char32_t NextCharacter(std::string_view text, size_t& at) {
    auto byte = [&](size_t i) -> uint32_t {
        // Zero past the end is no continuation byte, so a sequence that is cut off fails without
        // reading outside the text.
        return i < text.size() ? static_cast<unsigned char>(text[i]) : 0;
    };
    uint32_t first = byte(at);
    // One byte on for now; only a complete, valid sequence moves `at` further.
    size_t start = at++;
    if (first < 0x80) return first;
    int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
    if (first < 0xC2 || first > 0xF4) return BAD;
    // Keeps the payload of the first byte: 5, 4 or 3 bits. For C3 A9 that is 3, and 3 << 6 | 0x29
    // gives U+00E9.
    char32_t character = first & (0x3F >> more);
    for (int i = 1; i <= more; ++i) {
        if ((byte(start + i) & 0xC0) != 0x80) return BAD;
        character = character << 6 | (byte(start + i) & 0x3F);
    }
    // A character must not be written longer than necessary: E0 80 80 would give 0, below 0x800
    // for three bytes. The halves of UTF-16 pairs are refused, too.
    constexpr char32_t smallest[] = {0, 0x80, 0x800, 0x10000};
    if (character < smallest[more] || character > 0x10FFFF || (character >= 0xD800 && character < 0xE000))
        return BAD;
    at = start + more + 1;
    return character;
}

void AppendCharacter(std::string& text, char32_t character) {
    if (character > 0x10FFFF || (character >= 0xD800 && character < 0xE000)) character = BAD;
    if (character < 0x80) {
        text += static_cast<char>(character);
        return;
    }
    int more = character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
    // The shift makes the mark of the length: C0, E0 or F0 for 1, 2 or 3 more bytes. U+20AC has
    // two more and becomes E2 82 AC.
    text += static_cast<char>((0xFF00 >> (more + 1) & 0xFF) | character >> 6 * more);
    while (more-- > 0) text += static_cast<char>(0x80 | (character >> 6 * more & 0x3F));
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string result;
    result.reserve(text.size());
    for (size_t at = 0; at < text.size();) {
        char32_t character = NextCharacter(text, at);
        if (character > 0xFFFF) {
            // U+1F600 less 0x10000 is 0xF600; its upper bits give D83D, its lower ten DE00.
            result += static_cast<char16_t>(0xD800 + ((character - 0x10000) >> 10));
            character = 0xDC00 + (character & 0x3FF);
        }
        result += static_cast<char16_t>(character);
    }
    return result;
}

std::string ToUtf8(std::u16string_view text) {
    std::string result;
    result.reserve(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        char32_t character = text[i];
        // A half without its partner goes on alone, and `AppendCharacter` turns it into U+FFFD.
        if (IsHighHalf(character) && i + 1 < text.size() && IsLowHalf(text[i + 1]))
            character = 0x10000 + ((character - 0xD800) << 10) + (text[++i] - 0xDC00);
        AppendCharacter(result, character);
    }
    return result;
}

int Utf16Length(std::string_view text) {
    int length = 0;
    for (size_t at = 0; at < text.size();) length += NextCharacter(text, at) > 0xFFFF ? 2 : 1;
    return length;
}

std::string Utf16Cut(std::string_view text, int from, int count) {
    // In 64 bits, so that a large `count` cannot overflow. A negative `from` uses up part of
    // `count`. A character that the end would split is left out, one that the start would split is
    // kept whole.
    int64_t end = int64_t{from} + std::max(count, 0);
    text = text.substr(0, ByteOf(text, std::max<int64_t>(end, 0)));
    return std::string(text.substr(ByteOf(text, std::max(from, 0))));
}

std::string Lower(std::string_view text) {
    return ChangeLetters(text, [](char32_t c) {
        // ASCII and Latin-1 only, where the cases lie 32 apart; 0xD7 is the multiplication sign,
        // as 0xF7 is the division sign in `Upper`.
        bool isUpper = (c >= 'A' && c <= 'Z') || (c >= 0xC0 && c <= 0xDE && c != 0xD7);
        return isUpper ? c + 32 : c;
    });
}

std::string Upper(std::string_view text) {
    return ChangeLetters(text, [](char32_t c) {
        bool isLower = (c >= 'a' && c <= 'z') || (c >= 0xE0 && c <= 0xFE && c != 0xF7);
        return isLower ? c - 32 : c;
    });
}

std::string ToBase64(std::string_view bytes) {
    std::string text;
    for (size_t i = 0; i < bytes.size(); i += 3) {
        uint32_t three = 0;
        for (size_t k = 0; k < 3; ++k)
            three = three << 8 | (i + k < bytes.size() ? static_cast<unsigned char>(bytes[i + k]) : 0);
        for (size_t k = 0; k < 4; ++k)
            text += i + k > bytes.size() ? '=' : BASE64[three >> (18 - 6 * k) & 63];
    }
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return {};
    size_t length = text.size() / 4 * 3;
    // At most two are removed; a further "=" is not in the alphabet and makes the text invalid.
    for (int i = 0; i < 2 && !text.empty() && text.back() == '='; ++i, --length) text.remove_suffix(1);

    std::string bytes;
    uint32_t bits = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        size_t value = std::string_view(BASE64).find(text[i]);
        if (value == std::string_view::npos) return {};
        bits = bits << 6 | static_cast<uint32_t>(value);
        // Each character but the first of four completes a byte. For "TQ", 19 << 6 | 16 is 1232,
        // and 1232 >> 4 is 77, "M". Older bits are cut off by the cast.
        if (i % 4 > 0) bytes += static_cast<char>(bits >> (6 - i % 4 * 2));
    }
    return bytes;
}
