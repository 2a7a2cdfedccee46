#pragma once
#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

struct Color;

/// Pixels in memory: RGBA, one byte each, colours already multiplied with alpha. The first row is the
/// bottom one, and coordinates count from the bottom left, as everywhere on the screen.
struct Picture {
    int width = 0;
    int height = 0;
    std::vector<uint8_t> pixels;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(size_t(4) * width * height) {}

    /// Reads PNG or JPEG. What is broken, too large or neither gives an empty picture and one log line that
    /// calls it `name`.
    static Picture Decode(std::span<const uint8_t> bytes, std::string_view name);
    std::vector<uint8_t> EncodePng() const;

    bool IsEmpty() const { return pixels.empty(); }

    /// With straight alpha. Outside of the picture everything is clear.
    Color At(int x, int y) const;

    /// The colour of one premultiplied pixel, with straight alpha.
    static Color Straight(const uint8_t* pixel);
};
