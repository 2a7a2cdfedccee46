/*
 * Lays out a stretch of a marked text with Pango at a fixed font size, and finds where long texts
 * are cut into such stretches. Shape converts the room, the sizes of runs and the letter spacing
 * with one common factor, and turns the runs into attributes that count from the start of the
 * stretch. Lengths read from the layout have to be scaled back by the inverse of that factor.
 */
#include "engine/draw/text/TextShaper.h"

#include <pango/pango.h>

#include "engine/base/Utf.h"
#include "engine/draw/text/Fonts.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/draw/text/TextStyle.h"

namespace {

constexpr float LARGEST_FONT = 1000;  // real pixels
constexpr size_t LONGEST_PART = 4000;
constexpr int LONGEST_WORD = 200;

// An attribute for a stretch of a part.
void Add(PangoAttrList* list, PangoAttribute* attribute, int from, int to) {
    // A run may begin before the part, and its negative offset would become a huge unsigned index.
    // The list takes over the attribute, so nobody frees it here.
    attribute->start_index = std::max(from, 0);
    attribute->end_index = to;
    pango_attr_list_insert(list, attribute);
}

// Korean breaks between words, as long as a line has room for the whole word.
void KeepKoreanWords(PangoAttrList* list, std::string_view text, float lettersInLine) {
    for (size_t from = 0; from < text.size();) {
        size_t to = std::min(text.find_first_of(" \n\t", from), text.size());
        int letters = Utf16Length(text.substr(from, to - from));
        // Takes each letter as wide as the font size: 160 pixels of room at size 16 hold 10
        // letters, so a word of 11 may still break inside.
        if (letters > 1 && static_cast<float>(letters) <= lettersInLine)
            Add(list, pango_attr_allow_breaks_new(false), static_cast<int>(from), static_cast<int>(to));
        from = to + 1;
    }
}

}  // namespace

float TextShaper::FontPixels(float size, float scale) {
    // 18 units at scale 1.1 are 19.8 pixels; times 4 and rounded that is 79, so 19.75 comes out.
    // The lower bound also keeps Shape from dividing by zero.
    return std::clamp(std::round(size * scale * 4) / 4, 1.f, LARGEST_FONT);
}

PangoLayout* TextShaper::Shape(const Wish& wish, int from, int to) {
    const TextStyle& style = wish.style;
    std::string_view text = std::string_view(wish.marked.text).substr(from, to - from);
    // For a font of 32 real pixels this is 0.5: a room of 300 becomes 150, and a run of 64 pixels
    // becomes 32.
    float shrink = PIXELS / FontPixels(wish.size, wish.scale);  // from real pixels

    bool isTitle = style.font.starts_with("Romande");
    // Its thin digits would stand out among Korean letters, so a Korean title is all in their font; and bold,
    // since Romande is.
    bool isKoreanTitle = isTitle && Fonts::HasKorean(text);
    std::string families = Fonts::WithFallbacks(isKoreanTitle ? "Nanum Gothic" : style.font, text);

    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family(font, families.c_str());
    pango_font_description_set_absolute_size(font, PIXELS * PANGO_SCALE);
    if (style.bold || isKoreanTitle) pango_font_description_set_weight(font, PANGO_WEIGHT_BOLD);
    if (style.italic) pango_font_description_set_style(font, PANGO_STYLE_ITALIC);

    PangoAttrList* attributes = pango_attr_list_new();
    if (isTitle)  // it would join every a and e
        pango_attr_list_insert(attributes, pango_attr_font_features_new("liga=0,rlig=0"));
    const std::vector<TextRun>& runs = wish.marked.runs;
    // Runs are in order and without gaps, so a binary search finds the first that reaches past
    // `from`. One that ends exactly there is left out.
    auto run = std::partition_point(runs.begin(), runs.end(), [&](const TextRun& r) { return r.to <= from; });
    for (; run != runs.end() && run->from < to; ++run) {
        int begin = run->from - from, end = run->to - from;
        if (run->bold) Add(attributes, pango_attr_weight_new(PANGO_WEIGHT_BOLD), begin, end);
        if (run->italic) Add(attributes, pango_attr_style_new(PANGO_STYLE_ITALIC), begin, end);
        if (run->size > 0) {
            float pixels = FontPixels(run->size, wish.scale) * shrink;
            Add(attributes, pango_attr_size_new_absolute(static_cast<int>(pixels * PANGO_SCALE)), begin, end);
        }
    }
    if (style.letterSpacing != 0) {
        float spacing = style.letterSpacing * wish.scale * shrink;
        pango_attr_list_insert(attributes,
                               pango_attr_letter_spacing_new(static_cast<int>(spacing * PANGO_SCALE)));
    }

    PangoLayout* layout = Fonts::Shaper();
    bool wraps = style.wrap && wish.room >= 0 && wish.breaks != TextBreaks::NEVER;
    // The cap keeps the product with PANGO_SCALE, which is 1024, within an int.
    float room = std::min(wish.room * shrink, 1e6f);
    if (wraps && Fonts::HasKorean(text)) KeepKoreanWords(attributes, text, room / PIXELS);
    // Set on every call, also to -1, because the layout is used again and would keep the width of
    // the text before.
    pango_layout_set_width(layout, wraps ? static_cast<int>(room * PANGO_SCALE) : -1);
    pango_layout_set_wrap(layout, wish.breaks == TextBreaks::WORDS ? PANGO_WRAP_WORD : PANGO_WRAP_WORD_CHAR);
    pango_layout_set_font_description(layout, font);
    pango_layout_set_attributes(layout, attributes);
    pango_layout_set_text(layout, text.data(), static_cast<int>(text.size()));
    // The layout holds its own reference to the list and its own copy of the description, so these
    // can go.
    pango_attr_list_unref(attributes);
    pango_font_description_free(font);
    return layout;
}

int TextShaper::EndOfPart(const MarkedText& marked, int from) {
    std::string_view rest = std::string_view(marked.text).substr(from);
    size_t paragraph = 0, word = 0;  // where they ended last
    int lettersInWord = 0;
    for (size_t i = 0; i < rest.size(); ++i) {
        auto byte = static_cast<unsigned char>(rest[i]);
        bool isStart = (byte & 0xc0) != 0x80;
        if (byte == '\n') paragraph = i;
        if (byte == ' ') word = i;
        // Bytes inside a letter lie below 0xc0, so this matches only first bytes, of letters from
        // U+3000 on.
        if (byte == '\n' || byte == ' ' || byte >= 0xe3) {  // from there on, scripts break between letters
            lettersInWord = 0;
        } else if (isStart && ++lettersInWord > LONGEST_WORD) {
            return from + static_cast<int>(i);
        }
        // From 4000 bytes on, the part ends at the last newline, else at the last space, else
        // right here; waiting for a first byte keeps letters whole. A newline or space at offset 0
        // doesn't count: the end would equal `from` and the part would be empty.
        if (isStart && i >= LONGEST_PART)
            return from + static_cast<int>(paragraph > 0 ? paragraph : word > 0 ? word : i);
    }
    return static_cast<int>(marked.text.size());
}
