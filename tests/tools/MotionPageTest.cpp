/*
 * Follows a fight between two animated units by the names of their states, from the attack to the
 * hit and back to rest.
 */
#include "engine/motion/Animator.h"
#include "engine/motion/Particles.h"
#include "tests/ui/UiTest.h"

namespace {

TEST_F(UiTest, OneUnitStrikesAndTheOtherIsHitWhenTheBlowLands) {
    Screen("MotionPage");
    Ref<Animator> left = Get<Animator>("Ground/Left"), right = Get<Animator>("Ground/Right");
    ASSERT_TRUE(left && right);
    EXPECT_FALSE(IsShown("Ground/Sparks"));
    Tap("Fight/Attack");
    EXPECT_EQ(left->StateName(), "Atk");
    EXPECT_EQ(right->StateName(), "Idle");
    // At 0.7 of the strike's length the blow has landed, while the sparks are still alive.
    Seconds(left->StateLength() * 0.7f);
    EXPECT_EQ(right->StateName(), "Damage");
    EXPECT_TRUE(Get<Particles>("Ground/Sparks")->IsAlive());
    Seconds(2);
    EXPECT_EQ(left->StateName(), "Idle");
    EXPECT_EQ(right->StateName(), "Idle");
    EXPECT_FALSE(Get<Particles>("Ground/Sparks")->IsAlive());

    Tap("Fight/Fall");
    Seconds(2);
    EXPECT_EQ(right->StateName(), "Die");
    // A unit that has fallen must not be brought back by another hit.
    Tap("Fight/Attack");
    Seconds(1);
    EXPECT_EQ(right->StateName(), "Die");
}

}  // namespace
