/*
 * Breaks a text into lines, finds the size at which it fits its box, and turns it into a mesh. The
 * constructor calls `LayOut`, for best fit several times; it shapes the text part by part,
 * `AddLine` copies glyphs and widths out of Pango, and `PlaceLines` stacks the lines. `CaretAt`,
 * `IndexAt` and `Draw` then work on the last layout and share `StartOf` for alignment. Inside,
 * lengths are real pixels; box, size, caret and mesh are in units of the caller, `m_scale` pixels
 * each.
 */
#include "engine/draw/text/TextLayout.h"

#include <pango/pango.h>

#include "engine/base/Utf.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/GlyphPages.h"
#include "engine/draw/text/TextShaper.h"

namespace {

constexpr float TOLERANCE = 0.5f;  // real pixels that a text may be too large by: sizes come back rounded
constexpr float WHOLE_PIXELS_FROM = 40;  // letters of this size need no finer steps to stand evenly

// Begin of the character that holds the UTF-16 unit.
int ByteOfUnit(std::string_view text, int unit) {
    size_t byte = 0;
    for (int units = 0; byte < text.size();) {
        size_t next = byte;
        units += NextCharacter(text, next) > 0xffff ? 2 : 1;
        // A unit inside a surrogate pair leads to the start of its character: in "a", an emoji and
        // "b", units 1 and 2 both give byte 1, and unit 3 gives byte 5. Beyond the end it is the
        // length of the text.
        if (units > unit) break;
        byte = next;
    }
    return static_cast<int>(byte);
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style, glm::vec2 box, float scale)
    : m_marked(style.marks ? ReadMarks(text) : ReadPlain(text)),
      m_style(style),
      m_scale(scale > 0 ? scale : 1) {
    // A negative side means no limit in that direction, and -1 stands for that from here on.
    for (int side : {0, 1}) m_room[side] = box[side] < 0 ? -1 : box[side] * m_scale;
    if (style.bestFit) {
        FindBestFit();
        if (!style.wrap) NarrowToFit();
    } else {
        LayOut(style.size, TextBreaks::ANYWHERE);
    }
}

// The largest whole size at which everything fits and no word is broken, else the smallest one.
void TextLayout::FindBestFit() {
    const float smallest = std::max(std::round(m_style.minSize), 1.f);
    float low = smallest, high = std::max(std::round(m_style.maxSize), smallest);
    // The largest size comes first, with only the text's own line breaks. If it fits, nothing else
    // needs trying; if not, its measures serve for the guesses below.
    LayOut(high, TextBreaks::NEVER);
    if (Fits()) return;

    // Without further breaks, the text grows evenly with the size. Only a size that leaves room for one more
    // line can be better than that. Marked sizes don't grow, so then these are mere guesses.
    glm::vec2 size = m_size * m_scale;
    float part = 1;
    for (int side : {0, 1})
        if (m_room[side] >= 0) part = std::min(part, m_room[side] / size[side]);
    // Say size 40 gives one line of 300 by 48 pixels, and the room is 200 by 60. The width allows
    // two thirds, so the guess is 26. Two lines would need 96, which allows 25, and with 2 to
    // spare the limit is 27.
    float oneMore = size.y + m_lines[0].height * m_style.lineSpacing;
    float limit = m_room.y < 0 ? high : std::floor(high * m_room.y / oneMore) + 2;
    float guess = std::floor(high * part);
    if (guess > low) {
        LayOut(guess, TextBreaks::NEVER);
        if (Fits()) low = guess;
    }
    bool hasSizes =
        std::any_of(m_marked.runs.begin(), m_marked.runs.end(), [](auto& run) { return run.size > 0; });
    // From here `high` is a size taken as too large. In the example above, with wrapping and 26
    // fitting, it becomes 27, and the search ends before it starts. Without wrapping nothing above
    // `low` is tried.
    if (!hasSizes) high = std::max(low + 1, std::min(high, m_style.wrap ? limit : 0));

    // Halves the range: a size that fits becomes `low`, one that doesn't becomes `high`, until
    // they are neighbours.
    while (high - low > 1) {
        float middle = std::floor((low + high) / 2);
        LayOut(middle, TextBreaks::WORDS);
        (Fits() ? low : high) = middle;
    }
    // The last size tried may have been one that was too large, so the layout is made again for
    // `low`. Only at the smallest size may words be broken anywhere, since nothing smaller is left
    // to try.
    if (m_fontSize != low || !Fits()) LayOut(low, low == smallest ? TextBreaks::ANYWHERE : TextBreaks::WORDS);
}

// Squeezes the finished layout sideways instead of shaping it again: 250 pixels in a room of 200
// give the factor 0.8. Heights stay. `Draw` makes the pictures narrower by the same factor, and
// `CaretAt` and `IndexAt` convert with it.
void TextLayout::NarrowToFit() {
    float width = m_size.x * m_scale;
    if (m_room.x < 0 || width <= m_room.x + TOLERANCE) return;
    m_narrowed = m_room.x / width;
    m_size.x *= m_narrowed;
    for (TextLine& line : m_lines) line.width *= m_narrowed;
    for (Glyph& glyph : m_glyphs) glyph.x *= m_narrowed;
}

bool TextLayout::Fits() const {
    auto fits = [](float size, float room) { return room < 0 || size <= room + TOLERANCE; };
    return fits(m_size.x * m_scale, m_room.x) && fits(m_size.y * m_scale, m_room.y);
}

// Real pixels in a unit of what comes from Pango.
float TextLayout::Unit() const {
    // Scales what was measured at `PIXELS` to the size wanted. If `FontPixels` is half of
    // `PIXELS`, 1024 of Pango's units make half a real pixel.
    return TextShaper::FontPixels(m_fontSize, m_scale) / TextShaper::PIXELS / PANGO_SCALE;
}

// `CaretAt` and `IndexAt` shape a part again, so this must use the size, breaks and room of the
// last `LayOut`; otherwise their lines would not match `m_lines`.
PangoLayout* TextLayout::Shape(const Part& part) const {
    // The same tolerance as in `Fits`, so that a line which the shaper lets pass is not found too
    // wide afterwards.
    float room = m_room.x < 0 ? -1 : m_room.x + TOLERANCE;
    return TextShaper::Shape({m_marked, m_style, m_fontSize, m_scale, room, m_breaks}, part.from, part.to);
}

void TextLayout::LayOut(float size, TextBreaks breaks) {
    m_fontSize = size;
    m_breaks = breaks;
    m_parts.clear();
    m_lines.clear();
    m_glyphs.clear();
    const std::string& text = m_marked.text;
    // With -1 the loop runs once even for an empty text, which thus gets a line; `FindBestFit`
    // reads the first one.
    for (int from = 0, to = -1; to < static_cast<int>(text.size());) {
        to = TextShaper::EndOfPart(m_marked, from);
        // `LineCount()` is taken before the part's lines are added, so it is the number of its
        // first line.
        const Part& part = m_parts.emplace_back(from, to, LineCount());
        // The lines belong to the one shared layout and are gone with the next shaping, so
        // `AddLine` must copy all that is needed.
        for (GSList* line = pango_layout_get_lines_readonly(Shape(part)); line; line = line->next)
            AddLine(*static_cast<PangoLayoutLine*>(line->data), from);
        from = to;
        // The newline or space between two parts belongs to neither. A newline at the very end
        // leads to one more, empty part.
        if (text[to] == '\n' || text[to] == ' ') ++from;
    }
    PlaceLines();
}

void TextLayout::AddLine(const PangoLayoutLine& source, int partFrom) {
    TextLine& line = m_lines.emplace_back();
    line.from = partFrom + source.start_index;
    line.to = line.from + source.length;
    int visibleTo = line.to;
    if (m_room.x >= 0)  // in a box, spaces at the end of a line take no room
        while (visibleTo > line.from && m_marked.text[visibleTo - 1] == ' ') --visibleTo;

    const std::vector<TextRun>& runs = m_marked.runs;
    // Glyphs mostly follow the text, so the search begins at the run of the last one. It steps
    // both ways, as text from right to left comes backwards, and relies on the runs covering every
    // byte.
    int run = m_glyphs.empty() ? 0 : m_glyphs.back().run;
    float unit = Unit();
    int x = 0;
    for (GSList* r = source.runs; r; r = r->next) {
        const auto& part = *static_cast<PangoGlyphItem*>(r->data);
        if (!part.item->analysis.font) continue;
        uint16_t font = Fonts::NumberOf(part.item->analysis.font);
        // The size in real pixels, in quarters as `GlyphKey` wants it: 12.3 pixels become 49.
        auto quarters = static_cast<uint16_t>(std::lround(Fonts::Cut(font).size * unit * PANGO_SCALE * 4));
        for (int i = 0; i < part.glyphs->num_glyphs; ++i) {
            const PangoGlyphInfo& info = part.glyphs->glyphs[i];
            // Pango counts clusters from the start of the item, and items from the start of the
            // part.
            int byte = partFrom + part.item->offset + part.glyphs->log_clusters[i];
            while (runs[run].to <= byte) ++run;
            while (runs[run].from > byte) --run;
            bool isMissing = info.glyph & PANGO_GLYPH_UNKNOWN_FLAG;
            auto number = static_cast<uint16_t>(isMissing ? 0 : info.glyph);  // 0: the font's sign for it
            float left = static_cast<float>(x + info.geometry.x_offset) * unit;
            float up = static_cast<float>(-info.geometry.y_offset) * unit;
            // Empty glyphs are not kept for drawing, but their width still counts below.
            if (info.glyph != PANGO_GLYPH_EMPTY) m_glyphs.push_back({number, font, quarters, run, left, up});
            if (byte < visibleTo) x += info.geometry.width;
        }
    }
    line.width = static_cast<float>(x) * unit;
    // Only the end is kept, as a line's glyphs begin where those of the line before end. So lines
    // must be added in order.
    line.glyphsTo = static_cast<int>(m_glyphs.size());
}

// A line is as high as its largest size asks, whichever fonts its letters come from.
void TextLayout::PlaceLines() {
    Fonts::LineRoom room = Fonts::RoomOf(m_style.font);
    const std::vector<TextRun>& runs = m_marked.runs;
    size_t run = 0;
    float top = 0, width = 0, bottom = 0;
    for (TextLine& line : m_lines) {
        while (run + 1 < runs.size() && runs[run].to <= line.from) ++run;
        float largest = 0;
        // The run at the start of the line always counts, so an empty line has a height too. Runs
        // without a size of their own take that of the text.
        for (size_t r = run; r < runs.size() && (r == run || runs[r].from < line.to); ++r)
            largest = std::max(largest, runs[r].size > 0 ? runs[r].size : m_fontSize);
        float pixels = TextShaper::FontPixels(largest > 0 ? largest : m_fontSize, m_scale);
        line.height = std::round((room.above + room.below) * pixels);
        line.baseline = room.above * pixels;
        line.top = top;
        // The spacing counts only between lines: two lines of 24 with a spacing of 1.5 start at 0
        // and 36 and end at 60, not at 72.
        bottom = top + line.height;
        top += std::round(line.height * m_style.lineSpacing);
        width = std::max(width, line.width);
    }
    // Rounded up to whole pixels, so the size may exceed the widest line by a fraction.
    m_size = glm::vec2(std::ceil(width), bottom) / m_scale;
    auto fits = [&](const TextLine& line) {
        return m_room.y < 0 || line.top + line.height <= m_room.y + TOLERANCE;
    };
    m_linesThatFit =
        static_cast<int>(std::find_if_not(m_lines.begin(), m_lines.end(), fits) - m_lines.begin());
}

std::string_view TextLayout::Line(int line) const {
    const TextLine& l = m_lines.at(line);
    return std::string_view(m_marked.text).substr(l.from, l.to - l.from);
}

// Left end of its base line, in real pixels from the bottom left of the box.
glm::vec2 TextLayout::StartOf(const TextLine& line) const {
    // Without a limit the text's own size serves as the box, so shorter lines can still be centred
    // against the widest.
    glm::vec2 room = {m_room.x < 0 ? m_size.x * m_scale : m_room.x,
                      m_room.y < 0 ? m_size.y * m_scale : m_room.y};
    // Only lines that are shown count, so a truncated text is aligned by what is left of it. There
    // must be at least one line.
    const TextLine& last = m_lines[ShownLines() - 1];
    glm::vec2 rest = {room.x - line.width, room.y - (last.top + last.height)};
    float left = m_style.across == TextAcross::LEFT     ? 0
                 : m_style.across == TextAcross::CENTER ? rest.x / 2
                                                        : rest.x;
    float above = m_style.upright == TextUpright::TOP      ? 0
                  : m_style.upright == TextUpright::MIDDLE ? rest.y / 2
                                                           : rest.y;
    // From y down to y up, and on a whole pixel. In a room 100 high, two lines that end at 48 have
    // 52 to spare; in the middle, a first line with its base line at 18 lands at 100 - 26 - 18 =
    // 56.
    return {left, std::round(room.y - above - line.top - line.baseline)};
}

int TextLayout::ShownLines() const {
    // The first line is shown even if it is too high for the box.
    return m_style.truncate ? std::max(1, m_linesThatFit) : LineCount();
}

TextLayout::Caret TextLayout::CaretAt(int index) const {
    if (m_lines.empty()) return {};
    int byte = ByteOfUnit(m_marked.text, index);
    // Finds the last part that begins at or before the byte; starting at the second makes sure
    // there is one. A separator thus belongs to the part before it, and the caret stands at that
    // part's end.
    auto part =
        std::partition_point(m_parts.begin() + 1, m_parts.end(), [&](auto& p) { return p.from <= byte; }) - 1;
    int line = 0, x = 0;
    pango_layout_index_to_line_x(Shape(*part), byte - part->from, false, &line, &x);
    line = std::clamp(line + part->firstLine, 0, LineCount() - 1);
    const TextLine& l = m_lines[line];
    glm::vec2 start = StartOf(l);
    // From the base line up to the top of the line, then down by its height.
    float bottom = start.y + l.baseline - l.height;
    return {glm::vec2(start.x + static_cast<float>(x) * Unit() * m_narrowed, bottom) / m_scale,
            l.height / m_scale, line};
}

int TextLayout::IndexAt(glm::vec2 position) const {
    if (m_lines.empty()) return 0;
    glm::vec2 pixels = position * m_scale;
    int line = 0;
    // Goes down while the point lies below the line's lower edge. Points above the text end up in
    // the first line, those below it in the last.
    while (line + 1 < LineCount() &&
           pixels.y < StartOf(m_lines[line]).y + m_lines[line].baseline - m_lines[line].height)
        ++line;
    float x = std::clamp(pixels.x - StartOf(m_lines[line]).x, 0.f, m_lines[line].width);
    auto part = std::partition_point(m_parts.begin() + 1, m_parts.end(),
                                     [&](auto& p) { return p.firstLine <= line; }) -
                1;
    int byte = 0, behind = 0;  // characters that lie before the nearer edge
    // Undoes the narrowing and the scale, as Pango knows the line only as it was shaped.
    pango_layout_line_x_to_index(pango_layout_get_line_readonly(Shape(*part), line - part->firstLine),
                                 static_cast<int>(x / m_narrowed / Unit()), &byte, &behind);
    // Pango names the start of the character that was hit and how many to step over: a point on
    // its right half lands behind it.
    size_t at = part->from + byte;
    while (behind-- > 0 && at < m_marked.text.size()) NextCharacter(m_marked.text, at);
    return Utf16Length(std::string_view(m_marked.text).substr(0, at));
}

TextMesh TextLayout::Draw(const TextPaint& paint) const {
    // Kept, so that drawing many texts asks for no memory.
    static std::vector<GlyphKey> keys;
    static std::vector<glm::vec2> origins;
    static std::vector<Color> colors;
    static std::vector<GlyphPicture> pictures;
    keys.clear();
    origins.clear();
    colors.clear();

    int glyph = 0;
    for (int i = 0; i < ShownLines() && i < LineCount(); ++i) {
        glm::vec2 start = StartOf(m_lines[i]);
        for (; glyph < m_lines[i].glyphsTo; ++glyph) {
            const Glyph& g = m_glyphs[glyph];
            Color color = m_marked.runs[g.run].color.value_or(paint.color);
            // An invisible letter is left out altogether, so it casts no shadow and has no outline
            // either.
            if (color.a <= 0) continue;
            bool isLarge = g.quarters >= 4 * WHOLE_PIXELS_FROM;
            float x = start.x + g.x;
            // In quarters of a pixel: 10.3 becomes 41, which is pixel 10 and a shift of 1. Large
            // letters round to 40, so one picture serves them at every place. Negative places work
            // as well: -1 splits into pixel -1 and a shift of 3.
            int left = static_cast<int>(isLarge ? std::round(x) * 4 : std::round(x * 4));
            keys.push_back({g.number, g.font, g.quarters, static_cast<uint8_t>(left & 3), 0});
            origins.push_back({left >> 2, start.y + std::round(g.y)});
            colors.push_back(color);
        }
    }
    size_t count = keys.size();
    int outline = static_cast<int>(std::clamp(std::round(paint.outline * m_scale * 4), 0.f, 255.f));
    // The outlined twin of key i goes to i + `count`. All go to `Find` in one call, so that
    // letters and outlines share a page and one mesh can draw them.
    for (size_t i = 0; outline > 0 && i < count; ++i) {
        keys.push_back(keys[i]);
        keys.back().outline = static_cast<uint8_t>(outline);
    }

    TextMesh mesh;
    if (count == 0) return mesh;
    mesh.texture = GlyphPages::Find(keys, pictures);
    float side = static_cast<float>(mesh.texture->Width());
    auto addQuad = [&](size_t i, const GlyphPicture& picture, glm::vec2 offset, uint32_t top,
                       uint32_t bottom) {
        if (picture.size.x == 0) return;
        glm::vec2 size = picture.size, narrowed(m_narrowed, 1);
        // Picture offsets count downwards and the mesh upwards: an offset of -16 and a height of
        // 22 put the lower edge 6 pixels below the base line.
        glm::vec2 min =
            origins[i] + offset + glm::vec2(picture.offset.x, -picture.offset.y - picture.size.y) * narrowed;
        // Must come before `min` is divided, as it needs that corner in real pixels.
        glm::vec2 max = (min + size * narrowed) / m_scale;
        min /= m_scale;
        glm::vec2 from = glm::vec2(picture.place) / side, to = from + size / side;
        // Four corners from the lower left, counterclockwise. Rows on the page run downwards, so
        // the lower corners take the larger `to.y`.
        mesh.vertices.push_back({min, {from.x, to.y}, bottom});
        mesh.vertices.push_back({{max.x, min.y}, to, bottom});
        mesh.vertices.push_back({max, {to.x, from.y}, top});
        mesh.vertices.push_back({{min.x, max.y}, from, top});
    };

    // With an outline, the shadow is cast by the outlined letters, or it would be too thin for
    // them.
    const GlyphPicture* widest = pictures.data() + (outline > 0 ? count : 0);
    auto addBehind = [&](Color color, glm::vec2 offset) {
        for (size_t i = 0; i < count; ++i) {
            // Shadow and outline fade along with their letter.
            uint32_t bytes = color.WithAlpha(color.a * colors[i].a).Bytes();
            addQuad(i, widest[i], offset, bytes, bytes);
        }
    };
    // The order is what lies over what: shadow, outline, then the letters. The shadow moves by
    // whole pixels, so its pictures stay as sharp as the letters.
    if (paint.shadow != glm::vec2(0, 0)) addBehind(paint.shadowColor, glm::round(paint.shadow * m_scale));
    if (outline > 0) addBehind(paint.outlineColor, {0, 0});
    for (size_t i = 0; i < count; ++i)
        addQuad(i, pictures[i], {0, 0}, (colors[i] * paint.top).Bytes(), (colors[i] * paint.bottom).Bytes());
    return mesh;
}
