/*
 * Checks that a newer fade of the background replaces an older one, whether that one still waits
 * for its delay or is already running.
 */
#include "framework/overlays/GameUI_Notice.h"

#include "engine/screen/Image.h"
#include "tests/Client.h"

namespace {

class GameUI_NoticeTest : public Client {
protected:
    float Alpha() { return Get<Image>("FadeBG")->Alpha(); }
};

TEST_F(GameUI_NoticeTest, AFadeThatStillWaitsGivesWayToTheNext) {
    GameUI_Notice::EnableFadeBG(true, {0, 0, 0, 0}, 1, 0.3f);
    Seconds(0.5f);
    GameUI_Notice::EnableFadeBG(false, {0, 0, 0, 0}, 0.8f, 0.3f);
    // Two seconds in all, well past the moment when the replaced fade would have begun.
    for (int i = 0; i < 20; ++i) {
        Seconds(0.1f);
        EXPECT_FALSE(GameUI_Notice::GetFadeBGActive());
    }
}

TEST_F(GameUI_NoticeTest, AFadeOutTakesOverFromAFadeIn) {
    GameUI_Notice::EnableFadeBG(true, {0, 0, 0, 0}, 0, 0.4f);
    EXPECT_TRUE(GameUI_Notice::GetFadeBGActive());
    Seconds(0.2f);
    EXPECT_NEAR(Alpha(), 0.5f, 0.1f);
    Seconds(0.3f);
    EXPECT_EQ(Alpha(), 1);
    GameUI_Notice::FadeBGFadeIn(0.4f);
    GameUI_Notice::FadeBGFadeOut(0.2f);
    Seconds(0.3f);
    EXPECT_FALSE(GameUI_Notice::GetFadeBGActive());
    // The fade-in would have ended by now, so this shows that it doesn't bring the background
    // back.
    Seconds(0.3f);
    EXPECT_FALSE(GameUI_Notice::GetFadeBGActive());
}

}  // namespace
