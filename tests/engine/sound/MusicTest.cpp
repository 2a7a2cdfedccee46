/*
 * Checks which piece of music is current and how pieces follow each other: by fading, by going on,
 * or by coming back. The pieces last one second and Run counts tenths, so times follow from the
 * number of frames.
 */
#include "engine/sound/Music.h"

#include "tests/engine/sound/SoundTest.h"

TEST_F(SoundTest, MusicFadesIntoOtherMusic) {
    auto first = Music::Play("bgm_a");
    EXPECT_EQ(first->Loudness(), 1);
    Run(25);  // it goes on by itself
    auto second = Music::Play("bgm_b", 1);
    EXPECT_EQ(second->Loudness(), 0);
    float last = 1;
    // Nine of the ten frames of the fade, so neither end is reached yet.
    for (int i = 0; i < 9; ++i) {
        Run(1);
        EXPECT_LT(first->Loudness(), last);
        last = first->Loudness();
        EXPECT_GT(first->Loudness() + second->Loudness(), 0.99f);  // never a hole between them
    }
    Run(2);
    EXPECT_FALSE(first->IsPlaying());
    EXPECT_EQ(second->Loudness(), 1);
    EXPECT_EQ(Music::Current(), second);
}

TEST_F(SoundTest, MusicThatPlaysOnceLeavesSilence) {
    auto opening = Music::PlayOnce("bgm_a");
    Run(12);
    EXPECT_FALSE(opening->IsPlaying());
    EXPECT_EQ(Music::Current(), nullptr);
}

TEST_F(SoundTest, TheSameMusicGoesOn) {
    auto first = Music::Play("bgm_a");
    Run(3);
    EXPECT_EQ(Music::Play("BGM_A"), first);
    Music::Pause();
    EXPECT_TRUE(first->IsPaused());
    // Asking for the paused piece resumes it.
    EXPECT_EQ(Music::Play("bgm_a", 0), first);
    EXPECT_EQ(first->Loudness(), 1);
}

TEST_F(SoundTest, ARecordingGoesOnUnderAnotherName) {
    auto opening = Music::PlayOnce("bgm_a");
    Run(6);
    // Both names stand for a.wav, so the playing sound is kept and takes over the name and
    // loudness of the other entry.
    EXPECT_EQ(Music::Play("bgm_a_too"), opening);
    EXPECT_EQ(opening->Name(), "bgm_a_too");
    EXPECT_EQ(opening->Loudness(), 0.5f);
    Run(6);
    EXPECT_NEAR(opening->Time(), 0.2f, 0.001f) << "and is repeated from now on";
    Music::PlayOnce("bgm_a");
    // From 0.2 to 0.9 seconds; two more frames pass the end, and it is no longer repeated.
    Run(7);
    EXPECT_TRUE(opening->IsPlaying());
    Run(2);
    EXPECT_FALSE(opening->IsPlaying());
}

TEST_F(SoundTest, ThePreviousMusicComesBack) {
    EXPECT_EQ(Music::PlayPrevious(), nullptr);
    Music::Play("bgm_a");
    Music::Play("bgm_b");
    EXPECT_EQ(Music::PlayPrevious()->Name(), "bgm_a");
    EXPECT_EQ(Music::PlayPrevious()->Name(), "bgm_b");
    Sounds::StopAll();
    EXPECT_EQ(Music::Current(), nullptr);
    // After a stop, the previous piece is the one that was stopped, not the one before it.
    EXPECT_EQ(Music::PlayPrevious()->Name(), "bgm_b");
    EXPECT_EQ(Music::Play("bgm_none"), nullptr);
    EXPECT_EQ(Music::Current()->Name(), "bgm_b");
}

TEST_F(SoundTest, ChannelsAreApart) {
    auto music = Music::Play("bgm_a"), rain = Music::Play("bgm_b", 1, 1);
    // No fade, channel 1.
    Music::Stop(0, 1);
    EXPECT_TRUE(music->IsPlaying());
    EXPECT_FALSE(rain->IsPlaying());
}
