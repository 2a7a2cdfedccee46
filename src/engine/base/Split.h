#pragma once
#include <string_view>
#include <vector>

// What a text is made of. The parts are cut out of it, so it must outlive them.

/// One part more than there are separators; none of an empty text.
std::vector<std::string_view> Split(std::string_view text, char separator);
/// The same as numbers. Nothing when one of them is none.
std::vector<float> SplitNumbers(std::string_view text, char separator);

/// Without the blanks and line ends around it.
std::string_view Trim(std::string_view text);
