/*
 * Covers the small helpers for soft motion: damping towards a target, turning along an arc, and
 * shaking an object. The first two are plain functions and need no frames; the shaker is a
 * component, so the clock has to run for it. Whatever a shake does to an object must be gone once
 * it ends or the object is hidden.
 */
#include "engine/motion/tweens/Smooth.h"

#include "engine/motion/tweens/Shaker.h"
#include "tests/engine/motion/MotionTest.h"

namespace {

class SmoothTest : public MotionTest {};

TEST_F(SmoothTest, DampingArrivesWithoutSwingingOverAtAnyFrameLength) {
    for (float frame : {0.005f, 0.016f, 0.1f, 1.f}) {
        float value = 0, velocity = 0, atHalfASecond = 0;
        for (float time = 0; time < 3; time += frame) {
            // The velocity is carried from call to call and changed by each, so it must start at 0
            // and be left alone in between.
            value = SmoothDamp(value, 10, velocity, 0.3f, frame);
            EXPECT_LE(value, 10.001f);
            if (time < 0.5f) atHalfASecond = value;
        }
        EXPECT_NEAR(value, 10, 0.01f) << frame;
        // With x = 0.5 * 2 / 0.3, critical damping gives 10 * (1 - (1 + x)e^-x), about 8.45.
        // Frames from 0.1 on are too coarse to hit half a second, so for them the tolerance lets
        // nearly anything through.
        EXPECT_NEAR(atHalfASecond, 8.45f, frame < 0.1f ? 0.15f : 10) << frame;
    }
}

TEST_F(SmoothTest, ArcsClampTheirShare) {
    struct Case {
        glm::vec3 from, to;
        float share;
        glm::vec3 expected;
    };
    const float half = std::sqrt(0.5f);
    // Shares beyond 0 and 1 count as 0 and 1. Length changes along with direction: from 1 to 3,
    // halfway is 2, hence 2 * half on both axes. From zero there is no direction to turn, so the
    // way is straight.
    const Case cases[] = {
        {{1, 0, 0}, {0, 1, 0}, 0.5f, {half, half, 0}}, {{1, 0, 0}, {0, 1, 0}, 1.7f, {0, 1, 0}},
        {{1, 0, 0}, {0, 1, 0}, -1, {1, 0, 0}},         {{1, 0, 0}, {0, 3, 0}, 0.5f, {2 * half, 2 * half, 0}},
        {{2, 0, 0}, {4, 0, 0}, 0.5f, {3, 0, 0}},       {{0, 0, 0}, {4, 0, 0}, 0.25f, {1, 0, 0}},
    };
    for (auto& c : cases)
        EXPECT_LT(glm::length(Slerp(c.from, c.to, c.share) - c.expected), 0.001f) << c.share;
    EXPECT_NEAR(glm::length(Slerp({1, 0, 0}, {-1, 0, 0}, 0.5f)), 1, 0.001f);  // opposite: around, not through
}

TEST_F(SmoothTest, ShakesStayInTheirBoundsFadeAndLeaveNothing) {
    Ref<Object> camera = Object::Make("camera");
    camera->SetPosition({5, 5, 5});
    Ref<Shaker> shaker = camera->Add<Shaker>();
    // The bound of 1 below is 2 * 0.5 on y. The other axes are 0, so x must not move at all.
    shaker->Shake({2, 10, 0, 0.4f, {0, 0.5f, 0}, {0, 0, 0}});
    float early = 0, late = 0;
    // Nineteen frames of 0.02 stay just inside the 0.4 seconds; the two longer ones afterwards go
    // past the end.
    for (int i = 0; i < 19; ++i) {
        Frames(1, 0.02f);
        glm::vec3 moved = camera->Position() - glm::vec3(5);
        EXPECT_EQ(moved.x, 0);
        EXPECT_LE(std::abs(moved.y), 1);
        (i < 10 ? early : late) += std::abs(moved.y);
    }
    EXPECT_GT(early, 0);
    // Nine late frames at full swing could add up to 9. Half of that is allowed, which a shake
    // that didn't fade could exceed.
    EXPECT_LE(late, 0.25f * 9 * 2);
    Frames(2);
    EXPECT_FALSE(shaker->IsShaking());
    EXPECT_EQ(camera->Position(), glm::vec3(5));
    shaker->Shake({2, 10, 0, 0.4f, {1, 1, 1}, {9, 9, 9}});
    Frames(3);
    // Hiding it in the middle of a shake has to put back both place and rotation, so this shake
    // uses both.
    camera->SetActive(false);
    EXPECT_EQ(camera->Position(), glm::vec3(5));
    EXPECT_EQ(camera->Rotation(), glm::quat(1, 0, 0, 0));
}

}  // namespace
