#pragma once

struct MarkedText;
struct TextStyle;
typedef struct _PangoLayout PangoLayout;

enum class TextBreaks { NEVER, WORDS, ANYWHERE };

/// The way of `TextLayout` to Pango.
namespace TextShaper {

/// Letters are shaped at this size and the result is scaled: Pango takes milliseconds for each new size.
constexpr float PIXELS = 16;

/// Real pixels of a font. They go in quarters, so that texts of nearly the same size share their glyphs.
float FontPixels(float size, float scale);

struct Wish {
    const MarkedText& marked;
    const TextStyle& style;
    float size;   // canvas units, of what has no <size=…> of its own
    float scale;  // real pixels in a canvas unit
    float room;   // width in real pixels, -1: free
    TextBreaks breaks;
};

/// Lines and glyphs of the bytes `from` to `to`, until the next call. Lengths are for a font of `PIXELS`.
PangoLayout* Shape(const Wish& wish, int from, int to);

/// Where the part ends that begins at `from`. Pango's time grows with the square of what has no spaces, so
/// very long texts go through it in parts. Each begins a line.
int EndOfPart(const MarkedText& marked, int from);

}  // namespace TextShaper
