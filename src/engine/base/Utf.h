#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

// Text is UTF-8 inside and UTF-16 on the wire. Lengths that players see count UTF-16 units.
// Bytes and units that mean nothing read as U+FFFD, one for each.

std::u16string ToUtf16(std::string_view text);
std::string ToUtf8(std::u16string_view text);

/// The character that begins at byte `at`, which moves on behind it.
char32_t NextCharacter(std::string_view text, size_t& at);
void AppendCharacter(std::string& text, char32_t character);

int Utf16Length(std::string_view text);

/// `count` units from unit `from` on; what lies outside the text is left out. A position inside a character
/// counts as its beginning, so nothing is split and neighbouring cuts fit together.
std::string Utf16Cut(std::string_view text, int from, int count);

/// For keys and searches: Latin letters with and without accents; all else stays.
std::string Lower(std::string_view text);
std::string Upper(std::string_view text);

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);  // none when it is not Base64
