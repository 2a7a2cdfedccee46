#pragma once
#include <cmath>
#include <cstdint>
#include <limits>
#include <optional>
#include <string_view>

// Mathematics that battles and formulas use: the same bits on every machine.

/// Cuts toward zero. What an int cannot hold, and NaN, is the smallest int.
constexpr int ToInt(double value) {
    return value > -2147483649.0 && value < 2147483648.0 ? static_cast<int>(value)
                                                         : std::numeric_limits<int>::min();
}

/// The closest whole number; a half goes to the even one.
inline double RoundHalfEven(double value) {
    return std::nearbyint(value);
}
inline float RoundHalfEven(float value) {
    return std::nearbyint(value);
}

/// Correct to the last bit, or the one beside it; whole results of whole powers are exact. A broken exponent
/// costs about a microsecond.
double Pow(double base, double exponent);
float Pow(float base, float exponent);

/// NaN gives 0.
constexpr float Clamp01(float value) {
    return value > 0 ? (value < 1 ? value : 1) : 0;
}

/// The whole text as a number, or none. Blanks around it and a leading plus are fine.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseInt64(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);  // never NaN or infinite
