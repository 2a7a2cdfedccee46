#pragma once
#include <cstdint>
#include <optional>
#include <string_view>

/// A colour with straight alpha, each part from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    Color operator*(const Color& other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    /// As four bytes in memory order r, g, b, a: the form that vertices carry.
    uint32_t Bytes() const;

    static Color FromBytes(uint32_t bytes);
    static Color Between(const Color& from, const Color& to, float share);

    /// Reads "#RRGGBB" and "#RRGGBBAA".
    static std::optional<Color> Parse(std::string_view text);
};
