/*
 * Lays out marked text with Pango and turns it into quads. The constructor strips the marks,
 * shapes the text at the given size or searches for the best one, and copies lines and glyphs out
 * of the shaper into lists of its own. These are in real pixels; results are divided by the scale
 * on their way out. Drawing needs only the lists, but the caret methods ask Pango again, so they
 * first shape the text anew with the size and break rule that were kept. Vertical places count
 * downwards in the lines and upwards in what callers get.
 */
#include "engine/draw/TextLayout.h"

#include <pango/pango.h>

#include "engine/base/Utf.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/GlyphPages.h"

namespace {

constexpr float LARGEST_SIZE = 1000;  // real pixels
constexpr float TOLERANCE = 0.5f;     // real pixels that a text may be too large by: sizes come back rounded
constexpr float WHOLE_PIXELS_FROM = 40;  // letters of this size need no finer steps to stand evenly

// Sizes in use are few, so that fonts and glyphs are shared: quarters of a pixel.
float FontPixels(float size, float scale) {
    // For example, 13.3 units at scale 1.5 are 19.95 pixels, which become 20.
    return std::clamp(std::round(size * scale * 4) / 4, 1.f, LARGEST_SIZE);
}

// Begin of the character that holds the UTF-16 unit.
int ByteOfUnit(std::string_view text, int unit) {
    // In a text of "a", an emoji and "b", units 1 and 2 are the halves of the emoji and both give
    // byte 1, while unit 3 gives byte 5. A unit behind the end gives the length of the text.
    size_t byte = 0;
    for (int units = 0; byte < text.size();) {
        size_t next = byte;
        units += NextCharacter(text, next) > 0xffff ? 2 : 1;
        if (units > unit) break;
        byte = next;
    }
    return static_cast<int>(byte);
}

void AddAttribute(PangoAttrList* list, PangoAttribute* attribute, const TextRun& run) {
    // Both ends are byte offsets, the second one exclusive. The list owns the attribute from the
    // insertion on.
    attribute->start_index = run.from;
    attribute->end_index = run.to;
    pango_attr_list_insert(list, attribute);
}

// Korean breaks between words, as long as the line has room for a whole one.
void KeepKoreanWords(PangoAttrList* list, const std::string& text, float lettersInLine) {
    // A letter is taken to be as wide as the font is high: 200 pixels at size 20 hold 10 letters,
    // so a word of 12 stays breakable and cannot stick out. Words in other scripts within the text
    // are treated alike. Empty stretches between two blanks and single letters need no attribute.
    for (size_t from = 0; from < text.size();) {
        size_t to = std::min(text.find_first_of(" \n\t", from), text.size());
        int letters = Utf16Length(std::string_view(text).substr(from, to - from));
        if (letters > 1 && static_cast<float>(letters) <= lettersInLine) {
            TextRun word = {static_cast<int>(from), static_cast<int>(to)};
            AddAttribute(list, pango_attr_allow_breaks_new(false), word);
        }
        from = to + 1;
    }
}

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextStyle& style, glm::vec2 box, float scale)
    : m_marked(style.marks ? ReadMarks(text) : ReadPlain(text)), m_style(style), m_scale(scale) {
    // Any negative room becomes -1, so that the scale does not matter for it.
    for (int side : {0, 1}) m_room[side] = box[side] < 0 ? -1 : box[side] * scale;
    if (style.bestFit) {
        FindBestFit();
    } else {
        LayOut(style.size, true);
    }
}

// The largest whole size at which everything fits and no word is broken, else the smallest one.
void TextLayout::FindBestFit() {
    // Halves the range while `high` is known not to fit. From 10 to 20 it may try 20, 15, 17 and
    // 16; if 16 fits, it is already laid out and stays. Words stay whole during the search,
    // because a broken word would seem to fit at a size that is too large.
    float low = m_style.minSize, high = std::max(m_style.minSize, m_style.maxSize);
    LayOut(high, false);
    if (Fits()) return;
    while (high - low > 1) {
        float middle = std::floor((low + high) / 2);
        LayOut(middle, false);
        (Fits() ? low : high) = middle;
    }
    // The last try may have been a size that failed, so the lists must be filled again for `low`.
    // Only at the smallest size may words be broken, as there is no smaller one to turn to.
    if (m_fontSize != low || !Fits()) LayOut(low, low == m_style.minSize);
}

bool TextLayout::Fits() const {
    // A width that was rounded up to 100 still fits a room of 99.8.
    auto fits = [](float size, float room) { return room < 0 || size <= room + TOLERANCE; };
    return fits(m_size.x * m_scale, m_room.x) && fits(m_size.y * m_scale, m_room.y);
}

// Puts the text into the shared shaper, unless it is still there from the last call.
void TextLayout::Shape(float size, bool breaksWords) const {
    // The shaper is shared between all layouts, so text, font, attributes, width and wrapping are
    // all set here and nothing is left over from another text. What Pango returns holds only until
    // the next call.
    PangoLayout* shaper = Fonts::Shaper();
    const std::string& text = m_marked.text;
    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family(font, Fonts::WithFallbacks(m_style.font, text).c_str());
    // An absolute size is in device units, so the screen's resolution does not change it. Pango
    // counts in fractions of a pixel, PANGO_SCALE to one.
    pango_font_description_set_absolute_size(font, FontPixels(size, m_scale) * PANGO_SCALE);
    if (m_style.bold) pango_font_description_set_weight(font, PANGO_WEIGHT_BOLD);
    if (m_style.italic) pango_font_description_set_style(font, PANGO_STYLE_ITALIC);

    PangoAttrList* attributes = pango_attr_list_new();
    for (const TextRun& run : m_marked.runs) {
        if (run.bold) AddAttribute(attributes, pango_attr_weight_new(PANGO_WEIGHT_BOLD), run);
        if (run.italic) AddAttribute(attributes, pango_attr_style_new(PANGO_STYLE_ITALIC), run);
        // A size in the marks is a size of its own: it follows the canvas scale but not the search
        // for the best fit. 0 keeps the size of the text around it.
        if (run.size > 0) {
            int pixels = static_cast<int>(FontPixels(run.size, m_scale) * PANGO_SCALE);
            AddAttribute(attributes, pango_attr_size_new_absolute(pixels), run);
        }
    }
    if (m_style.letterSpacing != 0) {
        // A new attribute spans the whole text until it is given a range.
        int spacing = static_cast<int>(m_style.letterSpacing * m_scale * PANGO_SCALE);
        pango_attr_list_insert(attributes, pango_attr_letter_spacing_new(spacing));
    }

    bool wraps = m_style.wrap && m_room.x >= 0;
    if (wraps && Fonts::HasKorean(text))
        KeepKoreanWords(attributes, text, m_room.x / FontPixels(size, m_scale));
    // The tolerance keeps a text from wrapping in a box that was made from its own measured width
    // and lost a fraction in rounding. -1 turns wrapping off.
    pango_layout_set_width(shaper, wraps ? static_cast<int>((m_room.x + TOLERANCE) * PANGO_SCALE) : -1);
    // Without the breaks inside words, a word that is too long sticks out, and `Fits` sees it by
    // the width.
    pango_layout_set_wrap(shaper, breaksWords ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_WORD);
    pango_layout_set_font_description(shaper, font);
    pango_layout_set_attributes(shaper, attributes);
    pango_layout_set_text(shaper, text.data(), static_cast<int>(text.size()));
    // The shaper holds its own reference to the attributes and its own copy of the font
    // description.
    pango_attr_list_unref(attributes);
    pango_font_description_free(font);
}

void TextLayout::LayOut(float size, bool breaksWords) {
    m_fontSize = size;
    m_breaksWords = breaksWords;
    m_lines.clear();
    m_glyphs.clear();
    Shape(size, breaksWords);

    Fonts::LineRoom room = Fonts::RoomOf(m_style.font);
    float top = 0, width = 0, bottom = 0;
    const std::vector<TextRun>& runs = m_marked.runs;
    size_t run = 0;
    // The lines belong to the shaper and must not be freed here.
    for (GSList* l = pango_layout_get_lines_readonly(Fonts::Shaper()); l; l = l->next) {
        const auto& source = *static_cast<PangoLayoutLine*>(l->data);
        TextLine& line = m_lines.emplace_back();
        line.from = source.start_index;
        line.to = source.start_index + source.length;
        AddGlyphs(source, line);

        // The line is as high as its largest size asks, whichever fonts its letters come from.
        float largest = 0;
        while (run + 1 < runs.size() && runs[run].to <= line.from) ++run;
        // A run may span several lines, so `run` stays at the first one that reaches into this
        // line. It counts even when the line is empty, which gives blank lines their height.
        for (size_t r = run; r < runs.size() && (r == run || runs[r].from < line.to); ++r)
            largest = std::max(largest, runs[r].size > 0 ? runs[r].size : size);
        float pixels = FontPixels(largest > 0 ? largest : size, m_scale);
        line.height = std::round((room.above + room.below) * pixels);
        line.baseline = room.above * pixels;
        line.top = top;
        bottom = top + line.height;
        // Spacing moves the next line but adds nothing below the last one: two lines of 24 pixels
        // with spacing 1.5 start at 0 and 36, and the text ends at 60. Rounding keeps the tops on
        // whole pixels.
        top += std::round(line.height * m_style.lineSpacing);
        width = std::max(width, line.width);
    }
    m_size = glm::vec2(std::ceil(width), bottom) / m_scale;
}

void TextLayout::AddGlyphs(const PangoLayoutLine& source, TextLine& line) {
    // The pen moves in Pango's whole units and is converted for each glyph, so that no rounding
    // error adds up along the line.
    int x = 0, run = 0;
    const std::vector<TextRun>& runs = m_marked.runs;
    for (GSList* r = source.runs; r; r = r->next) {
        const auto& part = *static_cast<PangoGlyphItem*>(r->data);
        uint16_t font = part.item->analysis.font ? Fonts::NumberOf(part.item->analysis.font) : 0;
        for (int i = 0; i < part.glyphs->num_glyphs; ++i) {
            const PangoGlyphInfo& info = part.glyphs->glyphs[i];
            // Glyphs come in the order they are seen. In text from right to left the bytes run
            // backwards, so the search for the run must be able to go both ways.
            int byte = part.item->offset + part.glyphs->log_clusters[i];
            while (run + 1 < static_cast<int>(runs.size()) && runs[run].to <= byte) ++run;
            while (run > 0 && runs[run].from > byte) --run;
            float scale = 1.f / PANGO_SCALE;
            // Pango's offsets point down, those of the glyph point up.
            Glyph glyph = {info.glyph, font, run, static_cast<float>(x + info.geometry.x_offset) * scale,
                           static_cast<float>(-info.geometry.y_offset) * scale};
            // With this flag set, the value is no glyph index and must not be looked up in the
            // font.
            if (info.glyph & PANGO_GLYPH_UNKNOWN_FLAG) glyph.number = 0;  // the font's sign for a missing one
            // An empty glyph has no picture, but its width below still moves the pen.
            if (info.glyph != PANGO_GLYPH_EMPTY && part.item->analysis.font) m_glyphs.push_back(glyph);
            x += info.geometry.width;
        }
    }
    line.width = static_cast<float>(x) / PANGO_SCALE;
    // One past the last glyph of the line; the next line begins there.
    line.glyphsTo = static_cast<int>(m_glyphs.size());
}

int TextLayout::LinesThatFit() const {
    auto fits = [&](const TextLine& line) { return line.top + line.height <= m_room.y + TOLERANCE; };
    if (m_room.y < 0) return LineCount();
    // Counts the lines before the first that ends too low: in a room of 50, lines ending at 24, 48
    // and 72 give 2.
    return static_cast<int>(std::find_if_not(m_lines.begin(), m_lines.end(), fits) - m_lines.begin());
}

std::string_view TextLayout::Line(int line) const {
    const TextLine& l = m_lines.at(line);
    return std::string_view(m_marked.text).substr(l.from, l.to - l.from);
}

// Left end of its base line, in real pixels from the bottom left of the box.
glm::vec2 TextLayout::StartOf(const TextLine& line) const {
    glm::vec2 room = {m_room.x < 0 ? m_size.x * m_scale : m_room.x,
                      m_room.y < 0 ? m_size.y * m_scale : m_room.y};
    // Only the lines that are shown are aligned. This needs at least one line, so callers deal
    // with an empty layout first.
    const TextLine& last = m_lines[ShownLines() - 1];
    // Below 0 when the text is larger than its room; centred text then sticks out equally on both
    // sides.
    glm::vec2 rest = {room.x - line.width, room.y - (last.top + last.height)};
    float left = m_style.across == TextAcross::LEFT     ? 0
                 : m_style.across == TextAcross::CENTER ? rest.x / 2
                                                        : rest.x;
    float above = m_style.upright == TextUpright::TOP      ? 0
                  : m_style.upright == TextUpright::MIDDLE ? rest.y / 2
                                                           : rest.y;
    // With a room of 100, one line of height 24 and a base line at 18, the middle leaves 38 above,
    // and the base line stands at 100 - 38 - 18 = 44.
    return {left, std::round(room.y - above - line.top - line.baseline)};
}

int TextLayout::ShownLines() const {
    // One line is shown even where none fits.
    return m_style.truncate ? std::max(1, LinesThatFit()) : LineCount();
}

TextLayout::Caret TextLayout::CaretAt(int index) const {
    if (m_lines.empty()) return {};
    Shape(m_fontSize, m_breaksWords);
    int line = 0, x = 0;
    pango_layout_index_to_line_x(Fonts::Shaper(), ByteOfUnit(m_marked.text, index), false, &line, &x);
    line = std::clamp(line, 0, LineCount() - 1);
    const TextLine& l = m_lines[line];
    glm::vec2 start = StartOf(l);
    // From the base line up to the top of the line, then down by its height: 44 + 18 - 24 = 38.
    float bottom = start.y + l.baseline - l.height;
    return {glm::vec2(start.x + static_cast<float>(x) / PANGO_SCALE, bottom) / m_scale, l.height / m_scale,
            line};
}

int TextLayout::IndexAt(glm::vec2 position) const {
    if (m_lines.empty()) return 0;
    Shape(m_fontSize, m_breaksWords);
    glm::vec2 pixels = position * m_scale;
    // Goes down while the position lies below the line's lower edge. Places above the text count
    // for the first line, places below it for the last.
    int line = 0;
    while (line + 1 < LineCount() &&
           pixels.y < StartOf(m_lines[line]).y + m_lines[line].baseline - m_lines[line].height)
        ++line;
    float x = std::clamp(pixels.x - StartOf(m_lines[line]).x, 0.f, m_lines[line].width);
    int byte = 0, behind = 0;  // characters that lie before the nearer edge
    pango_layout_line_x_to_index(pango_layout_get_line_readonly(Fonts::Shaper(), line),
                                 static_cast<int>(x * PANGO_SCALE), &byte, &behind);
    // Pango names the character that was hit and, if its far edge is nearer, how many characters
    // to step over to get behind it.
    size_t at = byte;
    while (behind-- > 0 && at < m_marked.text.size()) NextCharacter(m_marked.text, at);
    return Utf16Length(std::string_view(m_marked.text).substr(0, at));
}

TextMesh TextLayout::Draw(const TextPaint& paint) const {
    // Kept, so that drawing many texts asks for no memory.
    static std::vector<GlyphKey> keys;
    // The buffers are shared by all calls, so two must not run at the same time. All of them use
    // the same index for a letter.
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
            if (color.a <= 0) continue;
            bool isLarge = Fonts::Cut(g.font).size >= WHOLE_PIXELS_FROM;
            float x = start.x + g.x;
            // Letters stand on quarters of a pixel, each with a picture of its own: 10.3 becomes
            // 41 quarters, which is pixel 10 and step 1. Left of 0 it holds too: -0.3 gives -1,
            // which is pixel -1 and step 3. Large letters always get step 0 and so need fewer
            // pictures.
            int quarters = static_cast<int>(isLarge ? std::round(x) * 4 : std::round(x * 4));
            keys.push_back({g.number, g.font, static_cast<uint8_t>(quarters & 3), 0});
            origins.push_back({quarters >> 2, start.y + std::round(g.y)});
            colors.push_back(color);
        }
    }
    size_t count = keys.size();
    // In quarters of a real pixel, limited to what the key's byte can hold: 1.5 units at scale 2
    // are 12.
    int outline = static_cast<int>(std::clamp(std::round(paint.outline * m_scale * 4), 0.f, 255.f));
    // The outlined forms follow the plain ones in the same order, so the one for letter i is at
    // count + i.
    for (size_t i = 0; outline > 0 && i < count; ++i) {
        keys.push_back(keys[i]);
        keys.back().outline = static_cast<uint8_t>(outline);
    }

    TextMesh mesh;
    if (count == 0) return mesh;
    // All keys are asked for in one call, since the mesh has a single texture for letters and
    // outlines.
    mesh.texture = GlyphPages::Find(keys, pictures);
    float side = static_cast<float>(mesh.texture->Width());
    auto addQuad = [&](size_t i, const GlyphPicture& picture, glm::vec2 offset, uint32_t top,
                       uint32_t bottom) {
        if (picture.size.x == 0) return;
        glm::vec2 size = picture.size;
        // The picture's offset counts downwards from the origin to its upper edge: with an offset
        // of -12 and a height of 15, the lower edge lies 3 pixels below the base line.
        glm::vec2 min = origins[i] + offset + glm::vec2(picture.offset.x, -picture.offset.y - picture.size.y);
        glm::vec2 max = (min + size) / m_scale;
        min /= m_scale;
        glm::vec2 from = glm::vec2(picture.place) / side, to = from + size / side;
        // Pictures lie on the page with their upper row first, so the lower corners take the
        // larger coordinate.
        mesh.vertices.push_back({min, {from.x, to.y}, bottom});
        mesh.vertices.push_back({{max.x, min.y}, to, bottom});
        mesh.vertices.push_back({max, {to.x, from.y}, top});
        mesh.vertices.push_back({{min.x, max.y}, from, top});
    };

    // With an outline, the shadow is cast by the outlined form too.
    const GlyphPicture* widest = pictures.data() + (outline > 0 ? count : 0);
    auto addBehind = [&](Color color, glm::vec2 offset) {
        for (size_t i = 0; i < count; ++i) {
            // A letter of alpha 0.5 weakens a shadow of 0.5 to 0.25, so both fade together.
            uint32_t bytes = color.WithAlpha(color.a * colors[i].a).Bytes();
            addQuad(i, widest[i], offset, bytes, bytes);
        }
    };
    if (paint.shadow != glm::vec2(0, 0)) addBehind(paint.shadowColor, glm::round(paint.shadow * m_scale));
    if (outline > 0) addBehind(paint.outlineColor, {0, 0});
    // The letters go in last as a pass of their own, so that no outline covers the letter beside
    // it.
    for (size_t i = 0; i < count; ++i)
        addQuad(i, pictures[i], {0, 0}, (colors[i] * paint.top).Bytes(), (colors[i] * paint.bottom).Bytes());
    return mesh;
}
