/*
 * Checks curves as plain functions of time: what texts they are read from, what they answer
 * between, on and beyond their keys, and which texts are refused. Most expectations sit in a table
 * of text, time and value; the other tests cover overshooting and easing between several points.
 */
#include "engine/motion/Curve.h"

#include "tests/engine/motion/MotionTest.h"

namespace {

class CurveTest : public MotionTest {};

TEST_F(CurveTest, RunsAsItsTextSays) {
    struct Case {
        const char* text;
        float time, value;
    };
    files["curves/Jump"] = "<curve keys='0:0 1:4'/>";
    // Keys may stand in any order, and outside them the nearest value holds. A third number is the
    // slope: flat at both ends gives 3t² - 2t³, at 0.25 that is 0.1875 - 0.03125 = 0.15625. Of two
    // keys at one time the later one counts from that time on, so 0.99 still gives 0 and 1 gives
    // 5.
    const Case cases[] = {
        {"Jump", 0.5f, 2},
        {"", 0.3f, 0.3f},
        {"", -1, 0},
        {"", 2, 1},
        {"linear", 0.3f, 0.3f},
        {"ease-in", 0.5f, 0.25f},
        {"ease-out", 0.5f, 0.75f},
        {"ease-in-out", 0.5f, 0.5f},
        {"bounce-out", 4 / 11.f, 1},
        {"bounce-out", 6 / 11.f, 0.75f},
        {"0:0 2:10", 0.5f, 2.5f},
        {"2:10 0:0", 0.5f, 2.5f},
        {"0:0 2:10", 5, 10},
        {"0:3", 0.5f, 3},
        {"0:0:0 1:1:0", 0.25f, 0.15625f},
        {"0:0 1:0 1:5 2:5", 0.99f, 0},
        {"0:0 1:0 1:5 2:5", 1, 5},
    };
    for (auto& c : cases) {
        auto curve = Curve::Parse(c.text);
        ASSERT_TRUE(curve) << c.text;
        EXPECT_NEAR(curve->Evaluate(c.time), c.value, 0.001f) << c.text << " at " << c.time;
    }
    for (auto text : {"0:a", "0:1:2:3:4", "1", "0:1 x:2", "no-such-name"})
        EXPECT_FALSE(Curve::Parse(text)) << text;
}

TEST_F(CurveTest, NeverSwingsBeyondItsKeys) {
    // The steep step between flat stretches is the hard part: slopes simply averaged from the
    // neighbours would dip below 0 before 0.9.
    auto curve = Curve::Parse("0:0 0.9:0 1:1 1.1:1 3:0.5 4:1");
    for (int i = 0; i <= 400; ++i) {
        float value = curve->Evaluate(static_cast<float>(i) / 100);
        EXPECT_GE(value, 0) << i;
        EXPECT_LE(value, 1) << i;
    }
}

TEST_F(CurveTest, EasesFromPointToPoint) {
    // The easing runs anew between each pair of points. Halfway, ease-in has done a quarter: 2.5
    // of the way up to 10, and on the way down 10 - 2.5 = 7.5.
    Curve curve = Curve::Eased({{0, 0}, {2, 10}, {3, 10}, {4, 0}}, Curve::Named("ease-in"));
    EXPECT_NEAR(curve.Evaluate(1), 2.5f, 0.001f);
    EXPECT_NEAR(curve.Evaluate(2.5f), 10, 0.001f);
    EXPECT_NEAR(curve.Evaluate(3.5f), 7.5f, 0.001f);
}

}  // namespace
