/*
 * Checks the change between UTF-8 and UTF-16, cutting by UTF-16 units, letter case and Base64.
 * Most cases sit at edges: where a form grows longer, where bytes are malformed, and where a range
 * leaves the text.
 */
#include "engine/base/Utf.h"

#include <gtest/gtest.h>

TEST(Utf, ChangesBetweenForms) {
    const std::string text = "aé가😀";
    EXPECT_EQ(ToUtf16(text), u"aé가😀");
    EXPECT_EQ(ToUtf8(u"aé가😀"), text);
    // One unit each for the first three characters and two for the last.
    EXPECT_EQ(Utf16Length(text), 5);
    // The last and first characters on both sides of each change in UTF-8 length: 0x7F takes one
    // byte, 0x80 two, 0x800 three and 0x10000 four.
    for (char32_t c : {0x7Fu, 0x80u, 0x7FFu, 0x800u, 0xFFFFu, 0x10000u, 0x10FFFFu}) {
        std::string one;
        AppendCharacter(one, c);
        size_t at = 0;
        EXPECT_EQ(NextCharacter(one, at), c);
        EXPECT_EQ(at, one.size());
        EXPECT_EQ(ToUtf8(ToUtf16(one)), one);
    }
}

TEST(Utf, MarksWhatMeansNothing) {
    // Each broken byte gives a mark of its own, so ED A0 80 becomes three of them.
    struct {
        const char* text;
        const char16_t* units;
    } const cases[] = {{"a\xFFz", u"a\uFFFDz"},
                       {"\xC0\x80", u"\uFFFD\uFFFD"},            // too long a form
                       {"\xED\xA0\x80", u"\uFFFD\uFFFD\uFFFD"},  // half a pair
                       {"\xF4\x90\x80\x80", u"\uFFFD\uFFFD\uFFFD\uFFFD"},
                       {"x\xE3\x81", u"x\uFFFD\uFFFD"}};  // cut off
    for (auto& c : cases) EXPECT_EQ(ToUtf16(c.text), c.units);
    // The two halves in the middle stand in the wrong order and form no pair, so each is marked
    // alone.
    EXPECT_EQ(ToUtf8(std::u16string{u'a', 0xDC00, 0xD800, u'b', 0xD800}), "a\uFFFD\uFFFDb\uFFFD");
}

TEST(Utf, CutsBetweenCharacters) {
    const std::string text = "a😀나b";  // 1, 2, 1 and 1 units
    // An end inside a pair moves back to the start of that character: from 0, 2 units give only
    // "a", and from 2, 2 units begin at the whole pair. A negative start still counts towards the
    // length, so -1 with 2 units ends at 1.
    struct {
        int from, count;
        const char* cut;
    } const cases[] = {{0, 1, "a"},
                       {0, 2, "a"},
                       {0, 3, "a😀"},
                       {1, 1, ""},
                       {2, 2, "😀나"},
                       {3, 99, "나b"},
                       {5, 1, ""},
                       {99, 1, ""},
                       {-1, 2, "a"},
                       {0, -1, ""},
                       {0, 2147483647, text.c_str()}};
    for (auto& c : cases) EXPECT_EQ(Utf16Cut(text, c.from, c.count), c.cut) << c.from << ", " << c.count;
}

TEST(Utf, ChangesLettersAndBase64) {
    EXPECT_EQ(Lower("ÀB×가1"), "àb×가1");
    EXPECT_EQ(Upper("àb÷ß"), "ÀB÷ß");
    for (std::string bytes : {"", "f", "fo", "foo", "foob", "\xFF\xFE\xFD\xFC"})
        EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
    EXPECT_EQ(ToBase64("foob"), "Zm9vYg==");
    // In turn: a length that is no multiple of four, a foreign sign, and padding at the start,
    // three times, and in the middle.
    for (const char* text : {"Zm9", "Zm9*", "=m9v", "Z===", "Zm=v"}) EXPECT_FALSE(FromBase64(text)) << text;
}
