#include <gtest/gtest.h>

#include "engine/base/Utf.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Texture.h"

static const glm::vec2 FREE = {-1, -1};

static std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (int i = 0; i < layout.LineCount(); ++i) {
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
    EXPECT_FLOAT_EQ(TextLayout("", {}, FREE, 1).Size().y, TextLayout("x", {}, FREE, 1).Size().y);
    EXPECT_EQ(TextLayout("a\nb\n", {}, FREE, 1).LineCount(), 3);
}

TEST(TextLayout, BreaksBetweenWordsAndWithinThoseThatAreTooLong) {
    using Expected = std::vector<std::string>;
    EXPECT_EQ(Lines(TextLayout("The gate holds until dawn", {}, {125, -1}, 1)),
              Expected({"The gate holds", "until dawn"}));
    EXPECT_EQ(Lines(TextLayout("한국어 긴 문장이 들어갑니다 모두", {}, {145, -1}, 1)),
              Expected({"한국어 긴 문장이", "들어갑니다 모두"}));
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
        auto fits = [&](float size) {
            fixed.size = size;
            glm::vec2 needed = TextLayout(c.text, fixed, c.box, 1).Size();
            return needed.x <= c.box.x + 0.5f && needed.y <= c.box.y + 0.5f;
        };
        EXPECT_TRUE(fits(layout.FontSize())) << c.text;
        EXPECT_TRUE(layout.FontSize() == 30 || !fits(layout.FontSize() + 1)) << c.text;
    }
    EXPECT_EQ(TextLayout("No room at all for this", style, {10, 10}, 1).FontSize(), 8);
    EXPECT_EQ(TextLayout("Free", style, FREE, 1).FontSize(), 30);
}

TEST(TextLayout, DropsLinesThatDoNotFit) {
    TextStyle style;
    const char* text = "one\ntwo\nthree";
    float line = TextLayout("x", style, FREE, 1).Size().y;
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
            int back = layout.IndexAt(caret.position + glm::vec2(0, caret.height / 2));
            bool isInsideEmoji = text == "a한😀b" && index == 3;
            EXPECT_EQ(back, isInsideEmoji ? 2 : index) << text;
        }
    }
    TextLayout layout("Hello\nworld", style, {200, 60}, 1);
    EXPECT_EQ(layout.IndexAt({-50, 500}), 0);
    EXPECT_EQ(layout.IndexAt({500, 500}), 5);
    EXPECT_EQ(layout.IndexAt({500, -500}), 11);
}
