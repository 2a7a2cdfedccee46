/*
 * Packs colours into 32-bit numbers with red in the lowest byte and unpacks them, blends two
 * colours part by part, and reads hex text through the same unpacking.
 */
#include "engine/base/Color.h"

#include <algorithm>
#include <charconv>
#include <cmath>

uint32_t Color::Bytes() const {
    auto byte = [](float part) {
        // Clamped first, since a part above 1 would spill into the neighbouring byte.
        return static_cast<uint32_t>(std::lround(std::clamp(part, 0.f, 1.f) * 255));
    };
    return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
}

Color Color::FromBytes(uint32_t bytes) {
    auto part = [&](int shift) { return static_cast<float>(bytes >> shift & 255) / 255; };
    return {part(0), part(8), part(16), part(24)};
}

Color Color::Between(const Color& from, const Color& to, float share) {
    auto mix = [&](float a, float b) { return a + (b - a) * share; };
    return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

std::optional<Color> Color::Parse(std::string_view text) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return {};
    uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    // Six digits get full alpha: #FF8000 becomes 0xFF8000FF. The text has red on top, so the next
    // line reverses the bytes to 0xFF0080FF for `FromBytes`.
    if (text.size() == 7) value = value << 8 | 255;
    return FromBytes(value >> 24 | (value >> 8 & 0xff00) | (value << 8 & 0xff0000) | value << 24);
}
