#pragma once
#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

#include "engine/draw/TextMarks.h"
#include "engine/draw/TextStyle.h"

struct TextMesh;

/// A text whose letters have found their places. Texts and input fields on screens keep one each and make a
/// new one when the text, the style, the box or the canvas scale changes. Needs no window.
///
/// Lengths are in canvas units. Positions count from the bottom left of the box, y up. Indices count UTF-16
/// units of the text without its marks.
class TextLayout {
public:
    TextLayout() = default;

    /// `box` is the room for the text; -1 in a direction: as much as it needs. `scale` is the number of
    /// real pixels in a canvas unit.
    TextLayout(std::string_view text, const TextStyle& style, glm::vec2 box, float scale);

    /// Room that all of the text takes, also the lines that were dropped. A box of {-1, -1} gives the
    /// preferred width on one line, {w, -1} the preferred height at width w.
    glm::vec2 Size() const { return m_size; }

    /// The size that best fit has found, else the style's.
    float FontSize() const { return m_fontSize; }

    int LineCount() const { return static_cast<int>(m_lines.size()); }
    int LinesThatFit() const { return m_linesThatFit; }
    std::string_view Line(int line) const;

    /// Where a caret stands before the unit `index`: its lower end and its height.
    struct Caret {
        glm::vec2 position;
        float height = 0;
        int line = 0;
    };
    Caret CaretAt(int index) const;

    /// The caret place nearest to a position; never inside a character.
    int IndexAt(glm::vec2 position) const;

    /// The quads of all letters: shadows, then outlines, then the letters themselves.
    /// Letters are sharp when the bottom left of the box stands on a whole pixel.
    TextMesh Draw(const TextPaint& paint) const;

private:
    struct Glyph {
        uint32_t glyph;  // its number in the font
        uint16_t font;   // number of `Fonts`
        uint16_t run;
        glm::vec2 position;  // of its origin, in real pixels from the top left of the text
    };
    struct TextLine {
        int from, to;  // bytes of the text
        int firstGlyph;
        float top, baseline, height, width;  // real pixels, y down
    };

    void LayOut(const TextStyle& style, float size);
    bool Fits() const;
    void Place(const TextStyle& style);

    MarkedText m_marked;
    std::vector<Glyph> m_glyphs;
    std::vector<TextLine> m_lines;
    glm::vec2 m_box = {0, 0};
    glm::vec2 m_size = {0, 0};
    float m_scale = 1;
    float m_fontSize = 0;
    int m_linesThatFit = 0;
};
