/*
 * Lays out text in boxes and checks what comes back: line breaks, sizes, carets and the quads of
 * the letters. Many expectations compare one layout with another, so they do not depend on the
 * exact widths of letters. Positions have y pointing up, caret indices count UTF-16 units, and
 * each drawn quad takes four vertices. Letters come from texture pages that layouts share, which
 * is why one test fills a page and then looks at an older mesh again.
 */
#include <gtest/gtest.h>

#include "engine/base/Utf.h"
#include "engine/draw/Texture.h"
#include "engine/draw/text/TextLayout.h"

// A negative side leaves the box without a limit in that direction.
static const glm::vec2 FREE = {-1, -1};

static std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (int i = 0; i < layout.LineCount(); ++i) {
        // The space at which a line wraps may stay at its end, so trailing ones are cut before
        // comparing.
        lines.emplace_back(layout.Line(i));
        while (lines.back().ends_with(' ')) lines.back().pop_back();
    }
    return lines;
}

TEST(TextLayout, AnswersPreferredSizes) {
    const char* texts[] = {"Choose your company well.", "영웅을 강화하시겠습니까?", "<b>60,000</b> gold 金 ★",
                           "<size=30>big</size> and <i>small</i>"};
    for (const char* text : texts) {
        for (float scale : {1.f, 1.6875f, 3.f}) {
            // The size without limits is the preferred one; the boxes below are made from it.
            glm::vec2 line = TextLayout(text, {}, FREE, scale).Size();
            // A box of the preferred width holds the text on one line; a little less does not.
            EXPECT_EQ(TextLayout(text, {}, {line.x, -1}, scale).LineCount(), 1) << text << " at " << scale;
            TextLayout narrow(text, {}, {line.x * 0.7f, -1}, scale);
            EXPECT_GT(narrow.LineCount(), 1) << text;
            EXPECT_LE(narrow.Size().x, line.x * 0.7f + 1) << text;
            EXPECT_GT(narrow.Size().y, line.y) << text;
            // Sizes are the same on every screen but for rounding.
            EXPECT_NEAR(line.x, TextLayout(text, {}, FREE, 1).Size().x, 2 + line.x * 0.02f) << text;
        }
    }
    // Empty text is still one line high, and a line break at the end opens another line, so two
    // breaks make three lines.
    EXPECT_FLOAT_EQ(TextLayout("", {}, FREE, 1).Size().y, TextLayout("x", {}, FREE, 1).Size().y);
    EXPECT_EQ(TextLayout("a\nb\n", {}, FREE, 1).LineCount(), 3);
}

TEST(TextLayout, BreaksBetweenWordsAndWithinThoseThatAreTooLong) {
    using Expected = std::vector<std::string>;
    EXPECT_EQ(Lines(TextLayout("The gate holds until dawn", {}, {125, -1}, 1)),
              Expected({"The gate holds", "until dawn"}));
    EXPECT_EQ(Lines(TextLayout("한국어 긴 문장이 들어갑니다 모두", {}, {145, -1}, 1)),
              Expected({"한국어 긴 문장이", "들어갑니다 모두"}));
    // A word wider than the box is broken inside. The Korean words above fit, so their lines break
    // only at spaces.
    EXPECT_GT(TextLayout("Unbelievablylongname", {}, {60, -1}, 1).LineCount(), 2);
    EXPECT_GT(TextLayout("들어갑니다들어갑니다", {}, {60, -1}, 1).LineCount(), 2);

    TextStyle style;
    style.wrap = false;
    EXPECT_EQ(TextLayout("The gate holds until dawn", style, {125, -1}, 1).LineCount(), 1);
}

TEST(TextLayout, BestFitTakesTheLargestSizeThatFits) {
    TextStyle style;
    style.bestFit = true;
    style.minSize = 8;
    style.maxSize = 30;
    struct {
        const char* text;
        glm::vec2 box;
    } cases[] = {
        {"Go", {200, 60}},
        {"Adventurers welcome", {200, 24}},
        {"Adventurers welcome", {90, 60}},
        {"A longer label that needs several lines in its box", {140, 70}},
        {"한국어 긴 문장이 들어갑니다", {120, 50}},
        {"one\ntwo\nthree", {200, 50}},
        {"<size=12>small</size> and as large as can be", {150, 60}},
    };
    for (const auto& c : cases) {
        TextLayout layout(c.text, style, c.box, 1);
        TextStyle fixed = style;
        fixed.bestFit = false;
        // Lays the text out at a fixed size in the same box, so best fit is judged by the ordinary
        // layout. Half a unit is left for rounding.
        auto fits = [&](float size) {
            fixed.size = size;
            glm::vec2 needed = TextLayout(c.text, fixed, c.box, 1).Size();
            return needed.x <= c.box.x + 0.5f && needed.y <= c.box.y + 0.5f;
        };
        EXPECT_TRUE(fits(layout.FontSize())) << c.text;
        // One size more must no longer fit, unless the upper limit of 30 has been reached.
        EXPECT_TRUE(layout.FontSize() == 30 || !fits(layout.FontSize() + 1)) << c.text;
    }
    // When even the smallest size is too large, it is taken all the same; without a box nothing
    // holds back the largest.
    EXPECT_EQ(TextLayout("No room at all for this", style, {10, 10}, 1).FontSize(), 8);
    EXPECT_EQ(TextLayout("Free", style, FREE, 1).FontSize(), 30);
}

TEST(TextLayout, ALineThatMayNotWrapGetsLettersAsNarrowAsItsBoxAsks) {
    constexpr float WIDTH = 60;
    TextStyle style{.across = TextAcross::CENTER, .wrap = false, .bestFit = true, .minSize = 12};
    for (const char* name : {"Pip", "StormbringerAB", "WWWWWWWWWWWWWW"}) {
        TextLayout layout(name, style, {WIDTH, 20}, 1);
        EXPECT_LE(layout.Size().x, WIDTH + 1) << name;
        auto vertices = layout.Draw({}).vertices;
        // No letter is dropped: a name too wide at the smallest size has its letters squeezed
        // instead.
        EXPECT_EQ(vertices.size(), 4 * std::string_view(name).size());
        // Centred in a box 60 wide, each corner must lie within 30 ± 32, that is from -2 to 62.
        for (auto& vertex : vertices) EXPECT_NEAR(vertex.position.x, WIDTH / 2, WIDTH / 2 + 2) << name;
    }
}

TEST(TextLayout, DropsLinesThatDoNotFit) {
    TextStyle style;
    const char* text = "one\ntwo\nthree";
    float line = TextLayout("x", style, FREE, 1).Size().y;
    // Room for two and a half lines. Without truncate all three are drawn, 3 + 3 + 5 letters; with
    // it only the first two, 6 letters. Line breaks have no quads.
    TextLayout over(text, style, {100, 2.5f * line}, 1);
    EXPECT_EQ(over.LineCount(), 3);
    EXPECT_EQ(over.LinesThatFit(), 2);
    EXPECT_EQ(over.Draw({}).vertices.size(), 11 * 4u);
    style.truncate = true;
    EXPECT_EQ(TextLayout(text, style, {100, 2.5f * line}, 1).Draw({}).vertices.size(), 6 * 4u);
    EXPECT_EQ(TextLayout(text, style, {100, 2}, 1).Draw({}).vertices.size(), 3 * 4u);  // never all of them
}

TEST(TextLayout, CaretsGoThroughTheTextAndBack) {
    TextStyle style;
    style.marks = false;
    for (std::string text : {"Hello world", "a한😀b", "two\nlines", ""}) {
        TextLayout layout(text, style, {200, 60}, 1.5f);
        for (int index = 0; index <= Utf16Length(text); ++index) {
            TextLayout::Caret caret = layout.CaretAt(index);
            // The caret's position is its lower end; half its height further up is well inside its
            // own line.
            int back = layout.IndexAt(caret.position + glm::vec2(0, caret.height / 2));
            // The emoji takes units 2 and 3, so index 3 lies within it and falls back to its
            // start.
            bool isInsideEmoji = text == "a한😀b" && index == 3;
            EXPECT_EQ(back, isInsideEmoji ? 2 : index) << text;
        }
    }
    TextLayout layout("Hello\nworld", style, {200, 60}, 1);
    // Points outside go to the nearest line and its nearest end: y = 500 is above the first line,
    // -500 below the last. Index 5 is still before the line break, 11 the end of the text.
    EXPECT_EQ(layout.IndexAt({-50, 500}), 0);
    EXPECT_EQ(layout.IndexAt({500, 500}), 5);
    EXPECT_EQ(layout.IndexAt({500, -500}), 11);
}

// Very long texts go through in parts; nothing of them is lost, and carets find their part.
TEST(TextLayout, TakesAnyInput) {
    std::string spaced, korean, sizes, letters(12000, 'a');
    // The word of x is as long as the text so far modulo 97: empty at first, then 29 letters, so
    // words and line ends keep falling in different places.
    while (spaced.size() < 12000)
        spaced += "The gate holds until dawn.\n\n" + std::string(spaced.size() % 97, 'x') + " ";
    while (korean.size() < 12000) korean += "영웅을 강화하시겠습니까? ";
    for (int i = 0; i < 1500; ++i) sizes += "<size=" + std::to_string(10 + i % 30) + ">x";
    std::string texts[] = {spaced,
                           korean,
                           sizes,
                           letters,
                           std::string(5000, '\n'),
                           std::string(5000, '\xff'),
                           "😀 \u0E01 שלום العربية \uFFFF \t ★ e\u0301\u0301\u0301",
                           std::string(5000, '<')};
    for (const std::string& text : texts) {
        TextLayout layout(text, {}, {300, 200}, 1);
        size_t shown = 0, breaks = 0;
        for (int i = 0; i < layout.LineCount(); ++i) shown += layout.Line(i).size();
        // Lines hold the text as it is after reading marks, so that is what they are measured
        // against: 5000 broken bytes become replacement characters of 3 bytes each, 15000 in all.
        std::string plain = ReadMarks(text).text;
        for (char c : plain) breaks += c == '\n' || c == ' ';
        // Nothing may appear twice, and only spaces and line breaks may be missing from the lines.
        EXPECT_LE(shown, plain.size());
        EXPECT_GE(shown + breaks, plain.size());
        EXPECT_LT(layout.Size().x, 320);  // a word of many sizes breaks a letter late
        // The mesh is not looked at; drawing just has to get through.
        layout.Draw({.outline = 1});

        int middle = Utf16Length(plain) / 2;
        TextLayout::Caret caret = layout.CaretAt(middle);
        EXPECT_NEAR(layout.IndexAt(caret.position + glm::vec2(0, caret.height / 2)), middle, 1);
    }
}

static std::vector<float> Pixels(const TextMesh& mesh) {
    std::vector<float> pixels;
    auto side = static_cast<float>(mesh.texture->Width());
    for (size_t i = 0; i < mesh.vertices.size(); i += 4) {
        // Corner 3 has the smallest uv and corner 1 the largest, so the letter's patch of the page
        // lies between them. The width serves for both axes, which takes a square page.
        glm::vec2 from = mesh.vertices[i + 3].uv * side, to = mesh.vertices[i + 1].uv * side;
        for (int y = std::lround(from.y); y < std::lround(to.y); ++y)
            for (int x = std::lround(from.x); x < std::lround(to.x); ++x)
                pixels.push_back(mesh.texture->At(x, y).a);
    }
    return pixels;
}

TEST(TextLayout, KeepsItsLettersWhenPagesFillUp) {
    TextLayout layout("Raise the grade", {}, FREE, 1);
    TextMesh before = layout.Draw({});
    std::vector<float> pixels = Pixels(before);
    // Makes sure there is ink to compare, since blank patches would match anyway.
    EXPECT_GT(*std::max_element(pixels.begin(), pixels.end()), 0.9f);

    TextStyle style;
    TextMesh last = before;
    // Each size asks for new letters until a mesh comes from another page. The limit of 200 ends
    // the loop if none does, and the assertion below then fails.
    for (style.size = 100; last.texture == before.texture && style.size < 200; ++style.size)
        last = TextLayout("ABCDEFGHIJKLMNOPQRSTUVWXYZ", style, FREE, 1).Draw({});
    ASSERT_FALSE(last.texture == before.texture);
    // The old mesh still finds its letters on its own page, while drawing the same layout again
    // takes them from the new one, pixel for pixel the same.
    EXPECT_EQ(Pixels(before), pixels);
    TextMesh after = layout.Draw({});
    EXPECT_TRUE(after.texture == last.texture);
    EXPECT_EQ(Pixels(after), pixels);
}

TEST(TextLayout, PaintsShadowsThenOutlinesThenLetters) {
    TextPaint paint;
    paint.color = {1, 0, 0, 0.5f};
    paint.bottom = {0, 0, 0, 1};
    paint.outline = 2;
    paint.outlineColor = {0, 1, 0, 1};
    paint.shadow = {3, -4};
    paint.shadowColor = {0, 0, 1, 1};
    // The space has no quad, and what is invisible none either.
    TextLayout layout("a <color=#00000000>hidden</color><color=white>b</color>", {}, FREE, 1);
    std::vector<UiVertex> v = layout.Draw(paint).vertices;
    // Two visible letters, a and b, each with a shadow, an outline and the letter itself.
    ASSERT_EQ(v.size(), 6 * 4u);
    // The digits read alpha, blue, green, red. A letter's alpha also thins its shadow and outline:
    // a at 0.5 gives 0x80 in all three, b in opaque white gives 0xff.
    uint32_t expected[] = {0x80ff0000, 0xffff0000, 0x8000ff00, 0xff00ff00, 0x800000ff, 0xffffffff};
    for (int quad = 0; quad < 6; ++quad) EXPECT_EQ(v[quad * 4 + 2].color, expected[quad]) << quad;
    // Corner 0 is at the bottom and takes the bottom colour, black, with the letter's alpha;
    // corner 2, checked above, is at the top.
    EXPECT_EQ(v[4 * 4].color, 0x80000000);
    // The shadow is the outline's quad moved by the offset, and the outline reaches further left
    // than the letter.
    EXPECT_EQ(v[0].position, v[2 * 4].position + paint.shadow);
    EXPECT_LT(v[2 * 4].position.x, v[4 * 4].position.x);
}
