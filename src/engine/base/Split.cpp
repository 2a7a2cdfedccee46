/*
 * Cuts texts into views by searching for separators or blanks, without copying characters.
 */
#include "engine/base/Split.h"

#include "engine/base/Numbers.h"

std::vector<std::string_view> Split(std::string_view text, char separator) {
    if (text.empty()) return {};
    std::vector<std::string_view> parts;
    // "a,,b" gives "a", "" and "b". What follows the last separator is added after the loop, even
    // when empty.
    for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
        parts.push_back(text.substr(0, end));
    parts.push_back(text);
    return parts;
}

std::vector<float> SplitNumbers(std::string_view text, char separator) {
    std::vector<float> numbers;
    for (auto part : Split(text, separator)) {
        auto number = ParseFloat(part);
        if (!number) return {};
        numbers.push_back(*number);
    }
    return numbers;
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view BLANKS = " \t\r\n";
    size_t from = std::min(text.find_first_not_of(BLANKS), text.size());
    // For blanks alone, npos + 1 wraps to 0 and `from` is the size, so `substr` returns an empty
    // view.
    return text.substr(from, text.find_last_not_of(BLANKS) + 1 - from);
}
