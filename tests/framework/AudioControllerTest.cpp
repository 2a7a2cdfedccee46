/*
 * Checks when a new voice or a call to stop silences the voice before it.
 */
#include "framework/AudioController.h"

#include "framework/time/ServerTime.h"
#include "tests/engine/sound/SoundTest.h"

TEST_F(SoundTest, OneHeroSpeaksAtATimeOutsideOfBattle) {
    auto first = AudioController::PlayVoice("Hello");
    auto inBattle = AudioController::PlayVoice("Hello", true);
    EXPECT_TRUE(first->IsPlaying());
    auto second = AudioController::PlayVoice("Hello");
    EXPECT_FALSE(first->IsPlaying());
    EXPECT_TRUE(inBattle->IsPlaying());

    // A stamp of the current second protects the voice from being stopped. Setting it back by two
    // seconds stands for waiting that long.
    AudioController::m_nPassHeroInfoPageStopLastVoice() = UtilFunction::GetNowGmTimeSecond();
    AudioController::StopLastVoice();
    EXPECT_TRUE(second->IsPlaying()) << "a screen came back right after the hero has grown";
    AudioController::m_nPassHeroInfoPageStopLastVoice() -= 2;
    AudioController::StopLastVoice();
    EXPECT_FALSE(second->IsPlaying());
}
