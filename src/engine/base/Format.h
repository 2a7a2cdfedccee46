#pragma once
#include <array>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/FormatNumber.h"

/// Puts values into a text: `Format("{0:#,0} / {1:D3}", a, b)`. A place is {number}, {number,width}
/// (negative: to the left) or {number:spec}, see `FormatNumber`; {{ and }} are braces. Values are put in once
/// and never read for places. A pattern that is malformed, or asks for a value that is not there, comes back
/// as it stands.
std::string Format(std::string_view pattern, std::span<const FormatValue> values);

template <class... Values>
    requires(std::convertible_to<const Values&, FormatValue> && ...)
std::string Format(std::string_view pattern, const Values&... values) {
    return Format(pattern,
                  std::span<const FormatValue>(std::array<FormatValue, sizeof...(Values)>{values...}));
}
