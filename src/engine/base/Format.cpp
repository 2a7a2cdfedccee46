/*
 * Fills the numbered places of a pattern in one pass from left to right. `Format` copies plain
 * characters and doubled braces, and hands what stands between single braces to `AppendPlace`,
 * which picks the value, has `AppendValue` write it and pads it. A false from there makes `Format`
 * drop its half-built result and return the pattern.
 */
#include "engine/base/Format.h"

#include <charconv>
#include <cstdlib>
#include <optional>

#include "engine/base/Utf.h"

namespace {

constexpr int MOST_WIDTH = 1000;

/// Reads one place, `text` being what stands between its braces.
bool AppendPlace(std::string& result, std::string_view text, std::span<const FormatValue> values) {
    auto skipBlanks = [&] {
        while (!text.empty() && text[0] == ' ') text.remove_prefix(1);
    };
    auto readNumber = [&]() -> std::optional<int> {
        int number = 0;
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
        if (error != std::errc()) return {};
        text.remove_prefix(end - text.data());
        skipBlanks();
        return number;
    };

    // Blanks are skipped behind a number but not ahead of this one, so "{ 0}" is malformed.
    auto place = readNumber();
    if (!place || *place < 0 || *place >= static_cast<int>(values.size())) return false;
    int width = 0;
    if (!text.empty() && text[0] == ',') {
        text.remove_prefix(1);
        skipBlanks();
        auto number = readNumber();
        if (!number || *number <= -MOST_WIDTH || *number >= MOST_WIDTH) return false;
        width = *number;
    }
    if (!text.empty() && text[0] != ':') return false;

    // Written apart from `result`, because its length decides how many blanks go in front:
    // "0,6:D3" with 7 gives three blanks and 007.
    std::string value;
    if (!AppendValue(value, values[*place], text.empty() ? text : text.substr(1))) return false;
    int missing = std::max(std::abs(width) - (width ? Utf16Length(value) : 0), 0);
    if (width > 0) result.append(missing, ' ');
    result += value;
    if (width < 0) result.append(missing, ' ');
    return true;
}

}  // namespace

std::string Format(std::string_view pattern, std::span<const FormatValue> values) {
    std::string result;
    result.reserve(pattern.size() + 16);
    for (size_t i = 0; i < pattern.size(); ++i) {
        char c = pattern[i];
        if (c != '{' && c != '}') {
            result += c;
        } else if (i + 1 < pattern.size() && pattern[i + 1] == c) {
            result += c;
            ++i;
        } else {
            // The next brace of either kind must close the place, so a spec can't contain braces.
            size_t end = pattern.find_first_of("{}", i + 1);
            if (c == '}' || end == std::string_view::npos || pattern[end] == '{' ||
                !AppendPlace(result, pattern.substr(i + 1, end - i - 1), values))
                return std::string(pattern);
            i = end;
        }
    }
    return result;
}
