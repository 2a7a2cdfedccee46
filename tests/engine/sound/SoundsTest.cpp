/*
 * Follows sounds through time without a device: when they end, pause, fade, loop or fall silent,
 * and how loud they are. Play hands back the sound, Run moves the clock by tenths of a second, and
 * the sound is asked for its state in between. Expected values come from the loudness and the
 * one-second recordings set up in SoundTest.
 */
#include "engine/sound/Sounds.h"

#include "engine/sound/SoundListener.h"
#include "tests/engine/sound/SoundTest.h"

TEST_F(SoundTest, EndsWhenItWouldHave) {
    auto whole = Sounds::Play("CLICK");
    auto late = Sounds::Play("Click", {.delay = 0.5f});
    auto rest = Sounds::Play("Click", {.from = 0.75f});
    auto again = Sounds::Play("Click", {.loop = true});
    // At 0.4 seconds the sound that began at 0.75 has been over since 0.25, while the delayed one
    // still waits for 0.5. That one ends at 1.5, and the loop stands at 0.6 after sixteen frames.
    Run(4);
    EXPECT_FALSE(rest->IsPlaying());
    EXPECT_FLOAT_EQ(whole->Time(), 0.4f);
    EXPECT_EQ(late->Loudness(), 0);
    Run(5);
    EXPECT_TRUE(whole->IsPlaying());
    Run(2);
    EXPECT_FALSE(whole->IsPlaying());
    EXPECT_TRUE(late->IsPlaying());
    Run(5);
    EXPECT_FALSE(late->IsPlaying());
    EXPECT_TRUE(again->IsPlaying());
    EXPECT_NEAR(again->Time(), 0.6f, 0.001f);
}

TEST_F(SoundTest, TimeStandsStillWhilePaused) {
    auto sound = Sounds::Play("Click");
    Run(3);
    // Fades for two frames, in which time still goes on: 0.3 + 0.2 gives the 0.5 where it stands.
    sound->Pause(0.2f);
    EXPECT_FALSE(sound->IsPaused());
    Run(2);
    EXPECT_TRUE(sound->IsPaused());
    Run(20);
    EXPECT_NEAR(sound->Time(), 0.5f, 0.001f);
    sound->Resume();
    EXPECT_EQ(sound->Loudness(), 0.5f);
    Run(4);
    EXPECT_TRUE(sound->IsPlaying());
    Run(2);
    EXPECT_FALSE(sound->IsPlaying());
}

TEST_F(SoundTest, GroupsAreTurnedDownAndMuted) {
    auto click = Sounds::Play("Click"), hello = Sounds::Play("Hello");
    Sounds::SetVolume(SoundGroup::VOICE, 0.5f);
    Sounds::SetVolume(SoundGroup::ALL, 0.5f);
    // 0.5 for the name times 0.5 for all groups; the voice has 1 × 0.5 × 0.5.
    EXPECT_FLOAT_EQ(click->Loudness(), 0.25f);  // half by its name
    EXPECT_FLOAT_EQ(hello->Loudness(), 0.25f);
    Sounds::SetMuted(SoundGroup::VOICE, true);
    EXPECT_EQ(hello->Loudness(), 0);
    EXPECT_GT(click->Loudness(), 0);
    // Muting does not forget the volume of the group.
    Sounds::SetMuted(SoundGroup::VOICE, false);
    EXPECT_FLOAT_EQ(hello->Loudness(), 0.25f);
}

TEST_F(SoundTest, EqualSoundsThatStartTogetherAreHeardOnce) {
    auto first = Sounds::Play("Click"), same = Sounds::Play("Click"), other = Sounds::Play("Hello");
    EXPECT_GT(first->Loudness(), 0);
    EXPECT_EQ(same->Loudness(), 0);
    // The silent twin runs its full time, so whoever waits for its end is not misled.
    EXPECT_TRUE(same->IsPlaying());
    EXPECT_GT(other->Loudness(), 0);
    Run(2);
    EXPECT_GT(Sounds::Play("Click")->Loudness(), 0) << "a moment later it is a sound of its own";
}

TEST_F(SoundTest, ABlowThatSpreadsFromFieldToFieldIsHeardOnce) {
    int heard = 0;
    for (int field = 0; field < 7; ++field) {
        // The gap counts from the latest start, even a silent one. The third blow comes 0.2
        // seconds after the first, which would be enough, but only 0.1 after the second.
        heard += Sounds::Play("Click")->Loudness() > 0;
        Run(1);
    }
    EXPECT_EQ(heard, 1);
}

TEST_F(SoundTest, APieceBeginsWhereSomethingIsHeard) {
    auto late = Sounds::Play("bgm_late", {.loop = true});
    // The entry skips 0.25 of its second. After 0.9 seconds the loop is therefore 0.15 into its
    // second round.
    EXPECT_FLOAT_EQ(late->Length(), 0.75f);
    Run(9);
    EXPECT_NEAR(late->Time(), 0.15f, 0.001f) << "the next round leaves out the same";
}

TEST_F(SoundTest, StopsByNameAndAll) {
    auto click = Sounds::Play("Click"), hello = Sounds::Play("Hello", {.loop = true});
    EXPECT_TRUE(Sounds::Stop("CLICK"));
    EXPECT_FALSE(click->IsPlaying());
    // Tells whether something was stopped, and nothing by that name plays any more.
    EXPECT_FALSE(Sounds::Stop("Click"));
    Sounds::StopAll(0.5f);
    Run(4);
    EXPECT_TRUE(hello->IsPlaying());
    Run(2);
    EXPECT_FALSE(hello->IsPlaying());
}

TEST_F(SoundTest, FarSoundsAreFaintAndLoopsEndWithTheirObject) {
    Object::Make("Ear")->Add<SoundListener>();
    Ref<Object> fire = Object::Make("Fire");
    auto crackling = Sounds::Play("Hello", {.loop = true, .at = fire});
    EXPECT_EQ(crackling->Loudness(), 1);
    fire->SetPosition({0, 0, 200});
    Run(1);
    EXPECT_NEAR(crackling->Loudness(), 0.1f, 0.001f);
    fire->DestroyNow();
    Run(1);
    EXPECT_FALSE(crackling->IsPlaying());
}

TEST_F(SoundTest, WhatIsMissingOrDamagedGivesOneLine) {
    EXPECT_FALSE(Sounds::Has("Clack"));
    EXPECT_EQ(Sounds::Play("Clack"), nullptr);
    EXPECT_EQ(Sounds::Play("Clack"), nullptr);
    EXPECT_FALSE(Sounds::Play("Broken", {.loop = true})->IsPlaying());
    EXPECT_FALSE(Sounds::Play("Broken")->IsPlaying());
    // One line for the missing name and one for the damaged file, however often they are played.
    ASSERT_EQ(m_log.size(), 2u);
    EXPECT_TRUE(Logged("Clack"));
    EXPECT_TRUE(Logged("broken.ogg is damaged"));
}
