#pragma once
#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

#include "engine/draw/text/TextMarks.h"
#include "engine/draw/text/TextMesh.h"
#include "engine/draw/text/TextStyle.h"

struct _PangoLayout;
struct _PangoLayoutLine;
enum class TextBreaks;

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

    /// An empty text has one line.
    int LineCount() const { return static_cast<int>(m_lines.size()); }
    int LinesThatFit() const { return m_linesThatFit; }
    std::string_view Line(int line) const;

    /// Where a caret stands before the unit `index`: its lower end and its height.
    struct Caret {
        glm::vec2 position{0, 0};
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
    // In real pixels. Lines count down from the top of the first one, glyphs stand on their line.
    struct Glyph {
        uint16_t number;    // in its font
        uint16_t font;      // of `Fonts`
        uint16_t quarters;  // its size in quarters of a pixel
        int run;            // whose colour it has
        float x, y;
    };
    struct TextLine {
        int from = 0, to = 0;  // bytes of the text
        int glyphsTo = 0;      // its glyphs end here and begin where those of the line before end
        float top = 0, height = 0, baseline = 0, width = 0;
    };
    struct Part {  // what Pango lays out in one go
        int from, to;
        int firstLine;
    };

    void FindBestFit();
    void NarrowToFit();
    bool Fits() const;
    void LayOut(float size, TextBreaks breaks);
    void AddLine(const _PangoLayoutLine& source, int partFrom);
    void PlaceLines();
    _PangoLayout* Shape(const Part& part) const;
    float Unit() const;
    int ShownLines() const;
    glm::vec2 StartOf(const TextLine& line) const;

    MarkedText m_marked;
    TextStyle m_style;
    glm::vec2 m_room{-1, -1};  // real pixels
    float m_scale = 1;

    float m_fontSize = 0;
    float m_narrowed = 1;  // the letters' width, of their usual one
    TextBreaks m_breaks{};
    glm::vec2 m_size{0, 0};
    int m_linesThatFit = 0;
    std::vector<Part> m_parts;
    std::vector<TextLine> m_lines;
    std::vector<Glyph> m_glyphs;
};
