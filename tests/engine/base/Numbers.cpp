/*
 * Checks conversions, rounding, powers and the reading of numbers, above all at the edges where
 * plain C++ leaves the result open or a library may differ.
 */
#include "engine/base/Numbers.h"

#include <gtest/gtest.h>

#include <bit>
#include <limits>

constexpr double infinity = std::numeric_limits<double>::infinity();
constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();

TEST(Numbers, CutsAndRounds) {
    constexpr int smallest = std::numeric_limits<int>::min();
    struct {
        double value;
        // The fraction is cut toward zero first, so 2147483647.9 still fits. What lies outside the
        // range, and what is no number, gives the smallest int from either side.
        int cut;
    } const cases[] = {{2.9, 2},
                       {-2.9, -2},
                       {2147483647.9, 2147483647},
                       {-2147483648.9, smallest},
                       {2147483648.0, smallest},
                       {-3e9, smallest},
                       {notANumber, smallest},
                       {infinity, smallest}};
    for (auto& c : cases) EXPECT_EQ(ToInt(c.value), c.cut) << c.value;

    // A half goes to the even neighbour: 5.5 to 6, but 12.5 to 12.
    EXPECT_EQ(RoundHalfEven(5.5f), 6);
    EXPECT_EQ(RoundHalfEven(12.5), 12);
    EXPECT_EQ(RoundHalfEven(-0.5), 0);
    EXPECT_EQ(Clamp01(1.5f), 1);
    EXPECT_EQ(Clamp01(-1), 0);
    EXPECT_EQ(Clamp01(static_cast<float>(notANumber)), 0);
}

TEST(Numbers, RaisesToPowers) {
    EXPECT_EQ(Pow(3, 30.0), 205891132094649.0);
    EXPECT_EQ(Pow(-2.0, 3.0), -8);
    EXPECT_EQ(Pow(10.0, -2.0), 0.01);
    EXPECT_EQ(Pow(2.0, 0.5), std::sqrt(2.0));
    EXPECT_EQ(Pow(0.25, 1.5), 0.125);
    // The smallest double above zero; a way through 1 / 2^1074 would overflow and give 0.
    EXPECT_EQ(Pow(2.0, -1074.0), std::numeric_limits<double>::denorm_min());
    EXPECT_EQ(Pow(2.0f, 200.0f), std::numeric_limits<float>::infinity());

    // The special cases of the C library, and everything else to its last bit or the one beside it.
    const double numbers[] = {0,         -0.0,       1,        -1,        2,       -2,    0.5,  0.1,
                              1.1,       -1.1,       3,        7.3,       1e-300,  1e300, 1e18, 12345.678,
                              0.9999999, notANumber, infinity, -infinity, 1 / 3.0, 2.5,   -0.7, 1e-20};
    for (double base : numbers)
        for (double exponent : numbers) {
            double own = Pow(base, exponent), library = std::pow(base, exponent);
            if (std::isnan(library)) {
                EXPECT_TRUE(std::isnan(own)) << base << " ^ " << exponent;
                continue;
            }
            // 0 and -0 compare as equal, so the sign is checked by itself.
            EXPECT_EQ(std::signbit(own), std::signbit(library)) << base << " ^ " << exponent;
            // Doubles of one sign that lie side by side differ by 1 when their bits are read as
            // integers, so this allows one step at any magnitude.
            EXPECT_LE(std::abs(std::bit_cast<int64_t>(own) - std::bit_cast<int64_t>(library)), 1)
                << base << " ^ " << exponent << ": " << own << ", " << library;
        }
}

TEST(Numbers, ReadsWholeTextsOnly) {
    EXPECT_EQ(ParseInt("-12"), -12);
    EXPECT_EQ(ParseInt(" +12\n"), 12);
    // 2^53 + 1, which a double can't hold; a way through double would lose the last digit.
    EXPECT_EQ(ParseInt64("9007199254740993"), 9007199254740993);
    EXPECT_EQ(ParseFloat("1.5e2"), 150.0f);
    // Spaces around a number are allowed, but not inside it; the last text is one above the
    // largest int.
    for (const char* text : {"", " ", "+", "-", "+-1", "1 2", "1.5", "12a", "0x10", "2147483648"})
        EXPECT_FALSE(ParseInt(text)) << text;
    // 1e99 is too large for a float and fails instead of becoming infinity.
    for (const char* text : {"", ".", "1,5", "nan", "inf", "1e99", "1.5f"})
        EXPECT_FALSE(ParseFloat(text)) << text;
}
