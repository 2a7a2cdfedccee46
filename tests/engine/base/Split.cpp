/*
 * Checks splitting at a separator, reading the parts as numbers, and trimming blanks at both ends.
 */
#include "engine/base/Split.h"

#include <gtest/gtest.h>

TEST(Split, PartsAreOneMoreThanSeparators) {
    using Parts = std::vector<std::string_view>;
    EXPECT_EQ(Split("a, b,,c,", ','), (Parts{"a", " b", "", "c", ""}));
    EXPECT_EQ(Split("a", ','), Parts{"a"});
    // Empty text is the exception: it gives no part at all.
    EXPECT_EQ(Split("", ','), Parts{});
    EXPECT_EQ(SplitNumbers(" 1|-2.5", '|'), (std::vector<float>{1, -2.5f}));
    // One part that is no number empties the whole result.
    EXPECT_EQ(SplitNumbers("1|", '|'), std::vector<float>{});
}

TEST(Split, BlanksInsideStay) {
    EXPECT_EQ(Trim("\t a b\r\n"), "a b");
    EXPECT_EQ(Trim(" \n"), "");
}
