/*
 * Plays position, rotation and glide tweens frame by frame and compares where the object stands
 * with values worked out by hand. Make writes a scene text with one object, loads it and hands out
 * its tween; Frames moves time on and X reads the local x. The numbers rest on frames of 0.1 s
 * where no other length is given, on a way of 10 units and, without a duration attribute, on one
 * second.
 */
#include "engine/motion/tweens/Glide.h"
#include "engine/motion/tweens/TweenPosition.h"
#include "engine/motion/tweens/TweenRotation.h"
#include "tests/engine/motion/MotionTest.h"

namespace {

class TweenTest : public MotionTest {
protected:
    Ref<TweenPosition> Make(const std::string& attributes) {
        return Load("<object><TweenPosition to='10,0,0' " + attributes + "/></object>")->Get<TweenPosition>();
    }
    static float X(Component& tween) { return tween.GetObject().Position().x; }
};

TEST_F(TweenTest, MovesAfterItsDelayAndTellsItsEnd) {
    Ref<TweenPosition> tween = Make("delay='0.2' duration='0.5' curve='ease-in'");
    int ended = 0;
    tween->finished.Add([&] { ++ended; });
    Frames(2);
    EXPECT_FLOAT_EQ(X(*tween), 0);
    // The third frame ends 0.1 s after the delay, a fifth of the duration, and ease-in squares
    // that: 0.2 * 0.2 * 10 = 0.4.
    Frames(1);
    EXPECT_NEAR(X(*tween), 0.4f, 0.001f);
    Frames(3);
    EXPECT_EQ(ended, 0);
    // Eight frames make 0.8 s, past the 0.7 s of delay and duration.
    Frames(2);
    EXPECT_FLOAT_EQ(X(*tween), 10);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(tween->IsEnabled());
    Frames(3);
    EXPECT_EQ(ended, 1);

    tween->ResetToBeginning();
    EXPECT_FLOAT_EQ(X(*tween), 0);
    tween->PlayForward();
    Frames(8);
    EXPECT_EQ(ended, 2);
    tween->PlayReverse();
    Frames(9);
    EXPECT_FLOAT_EQ(X(*tween), 0);
    EXPECT_EQ(ended, 3);
}

TEST_F(TweenTest, IsAtItsBeginningBeforeTheFirstFrame) {
    EXPECT_FLOAT_EQ(X(*Make("from='-5,0,0'")), -5);
    // While the delay lasts, the object keeps its own place instead of jumping to from.
    EXPECT_FLOAT_EQ(X(*Make("from='-5,0,0' delay='1'")), 0);
}

TEST_F(TweenTest, LoopsAndGoesBackAndForthAtAnyFrameLength) {
    struct Case {
        const char* attributes;
        float frame;
        int frames;
        float x;
    };
    // After 1.3 s a loop is at 0.3 of its second round, and ping_pong is on its way back at 0.7.
    // One frame of 2.3 s skips two ends and must still land at 3. With four steps, 0.3 is held at
    // 0.25.
    const Case cases[] = {
        {"style='loop'", 0.1f, 13, 3},
        {"style='loop'", 2.3f, 1, 3},
        {"style='ping_pong'", 0.1f, 13, 7},
        {"style='ping_pong'", 0.1f, 23, 3},
        {"style='ping_pong'", 2.3f, 1, 3},
        {"style='ping_pong'", 1.3f, 1, 7},
        {"style='ping_pong'", 1.3f, 2, 6},
        {"style='once'", 1.3f, 2, 10},
        {"style='loop' steps='4'", 0.1f, 13, 2.5f},
    };
    for (auto& c : cases) {
        Ref<TweenPosition> tween = Make(c.attributes);
        Frames(c.frames, c.frame);
        EXPECT_NEAR(X(*tween), c.x, 0.01f) << c.attributes << " " << c.frames << " frames of " << c.frame;
    }
}

TEST_F(TweenTest, FollowsTheTimeScaleOnlyInGameTime) {
    Clock::SetTimeScale(0.5f);
    Ref<TweenPosition> real = Make(""), game = Make("realTime='false'");
    Frames(4);
    Clock::SetTimeScale(1);
    EXPECT_NEAR(X(*real), 4, 0.01f);
    EXPECT_NEAR(X(*game), 2, 0.01f);
}

TEST_F(TweenTest, TurnsAllTheWayRound) {
    Ref<Object> object = Load("<object><TweenRotation to='0,0,360' duration='1'/></object>");
    Frames(5);
    // The z of a quaternion is the sine of half the angle, here of 90 degrees; its sign is free,
    // as both signs mean the same turn.
    EXPECT_NEAR(std::abs(object->Rotation().z), 1, 0.001f);  // half way: 180 degrees
}

TEST_F(TweenTest, ANewGlideReplacesTheOldOne) {
    Ref<Object> parent = Object::Make("parent"), object = Object::Make("thing", parent);
    parent->SetPosition({100, 0, 0});
    int first = 0, second = 0;
    Glide::To(*object, {110, 0, 0}, 1)->finished.Add([&] { ++first; });
    Frames(6);
    EXPECT_NEAR(object->WorldPosition().x, 105, 0.01f);
    // Targets are world positions: 105 is where the first glide has brought it, so x must stay.
    // The replaced glide never reports an end.
    Glide::To(*object, {105, 50, 0}, 0.5f)->finished.Add([&] { ++second; });
    Frames(7);
    EXPECT_NEAR(object->WorldPosition().x, 105, 0.01f);
    EXPECT_NEAR(object->Position().y, 50, 0.01f);
    EXPECT_EQ(first, 0);
    EXPECT_EQ(second, 1);
}

}  // namespace
