/*
 * Checks the CRC and that packed bytes come back whole or not at all.
 */
#include "engine/base/Checksum.h"

#include <gtest/gtest.h>

TEST(Checksum, PacksAndUnpacksWithinALimit) {
    // The usual check value of CRC-32 for these nine digits.
    EXPECT_EQ(Crc32("123456789"), 0xCBF43926u);
    std::string text(300000, 'a');
    for (size_t i = 0; i < text.size(); i += 7) text[i] = static_cast<char>(i * i);
    std::string packed = Deflate(text);
    EXPECT_EQ(Inflate(packed, text.size()), text);
    // The limit is the largest size allowed: the exact size passes, and one byte less gives no
    // result, not a cut text.
    EXPECT_EQ(Inflate(packed, text.size() - 1), std::nullopt);
    EXPECT_EQ(Inflate(Deflate(""), 0), "");
    EXPECT_EQ(Inflate(Deflate(std::string(50'000'000, 0)), 1000), std::nullopt);

    EXPECT_EQ(Inflate(packed.substr(0, packed.size() / 2), text.size()), std::nullopt);
    // Bytes behind the end of the stream are refused too.
    EXPECT_EQ(Inflate(packed + "x", text.size()), std::nullopt);
    packed[packed.size() / 2] ^= 1;
    EXPECT_EQ(Inflate(packed, text.size()), std::nullopt);
    EXPECT_EQ(Inflate("", 10), std::nullopt);
}
