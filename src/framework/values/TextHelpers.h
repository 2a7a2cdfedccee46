#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Color.h"

/// Texts, numbers, colours. Screens use `GetNumberComma`, `HexToColor`, `isRegexMatchName`; else `Format`.
namespace UtilFunction {

/// Whether the whole text consists of such characters: 1 digits, 2 Latin letters, 3 Hangul, 4 digits and
/// Latin, 5 these and Hangul, 6 these and Han (no Hangul), 7 all of them, 9 Han; 8: an e-mail address in
/// lower case. An empty text never does.
bool IsRegexMatch(std::string_view plainText, int type);
/// Whether a name has at least one letter or digit of any script that players write in.
bool isRegexMatchName(std::string_view name);
std::string_view GetStringObfuscator(std::string_view text);  // without the "^" around it

std::string GetNumberComma(int pValue);                      // 1,234,567
std::string GetSignNumberComma(int pValue, bool pSignPlus);  // +1,234: the sign of a direction

Color HexToColor(std::string_view hexstring);  // #RRGGBB, #RRGGBBAA, 0x…; white when it is none
std::string ByteArrayToString(std::span<const uint8_t> bytes);

constexpr bool ToBool(uint8_t sByte) {
    return sByte != 0;
}
constexpr uint32_t SwapEndianness(uint64_t x) {  // of its low 32 bits
    return __builtin_bswap32(static_cast<uint32_t>(x));
}

}  // namespace UtilFunction
