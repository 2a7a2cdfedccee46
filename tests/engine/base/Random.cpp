/*
 * Checks that random numbers stay below the upper end of their range, spread evenly and repeat
 * after the same seed.
 */
#include "engine/base/Random.h"

#include <gtest/gtest.h>

TEST(Random, StaysInHalfOpenRangesAndRepeatsWithASeed) {
    int counts[6] = {};
    Random::Seed(7);
    for (int i = 0; i < 6000; ++i) ++counts[Random::Range(-2, 4) + 2];
    for (int count : counts) EXPECT_NEAR(count, 1000, 150);
    EXPECT_EQ(Random::Range(5, 5), 5);
    EXPECT_EQ(Random::Range(5, 1), 5);
    for (int i = 0; i < 1000; ++i) {
        // Only two floats fit into this range, so a result rounded upwards would land on the
        // excluded end.
        float value = Random::Range(1.0f, 1.0000002f);
        EXPECT_TRUE(value >= 1 && value < 1.0000002f);
    }
    Random::Seed(3);
    int first = Random::Range(0, 1000000);
    Random::Seed(3);
    EXPECT_EQ(Random::Range(0, 1000000), first);
}
