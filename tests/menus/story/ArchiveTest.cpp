/*
 * Tests the story archive twice over: its rules for what is unlocked, asked directly after
 * clearing stages, and its screen, where playing an opening hides the top bar until it ends.
 */
#include "framework/settings/Region.h"
#include "menus/story/archive/StoryArchive.h"
#include "sandbox/stage/Progress.h"
#include "tests/menus/LobbyTest.h"

namespace {

class ArchiveTest : public LobbyTest {
protected:
    void OpenTheOpening() {
        GoHome();
        SSSceneManager::AddScreen("ZiVuriScreen_UserInfo");
        Seconds(1);
        Tap("Area_000");
        Seconds(1);
    }
};

TEST_F(ArchiveTest, AStoryOpensWithItsStageAndNamesEachHeroOnce) {
    constexpr int FIRST_STAGE = 100101, A_HARDER_ONE = 110101;
    LogIn("new", [](Account& player) {
        // The first stage unlocks the two scenes that belong to it and nothing after. The harder
        // stage has a higher number but must not count as the furthest.
        for (int stage : {FIRST_STAGE, A_HARDER_ONE}) ClearStage(player, stage);
    });
    auto scenes = StoryArchive::ScenesOfArea(101);
    ASSERT_GE(scenes.size(), 4u);
    EXPECT_EQ(scenes[0].stage, scenes[1].stage);
    EXPECT_FALSE(StoryArchive::IsLocked(scenes[1]));
    EXPECT_TRUE(StoryArchive::IsLocked(scenes[2]));
    EXPECT_TRUE(StoryArchive::IsAreaLocked(102));
    EXPECT_EQ(StoryArchive::HeroesOfStory(scenes[0].story), (std::vector{1402, 1304}));
    EXPECT_EQ(StoryArchive::FurthestStage(), FIRST_STAGE);
    EXPECT_EQ(StoryArchive::AreasOfSeason(0).back(), 107);
    EXPECT_EQ(StoryArchive::AreasOfSeason(1).front(), 108);
}

TEST_F(ArchiveTest, TheTopBarComesBackHoweverAnOpeningEnds) {
    OpenTheOpening();
    EXPECT_FALSE(IsShown("NaviButton"));
    // Three endings are tried in turn: the opening runs out, Back stops it, and the screen is
    // closed under it.
    Until([&] { return IsShown("NaviButton"); }, 60);
    EXPECT_FALSE(IsShown("SkipButton"));

    Tap("Area_000");
    Back();
    EXPECT_TRUE(IsShown("NaviButton") && IsOpen("ZiVuriScreen_UserInfo"));

    Tap("Area_000");
    SSSceneManager::Close();
    Seconds(1);
    EXPECT_TRUE(IsShown("NaviButton"));
}

TEST_F(ArchiveTest, InJapanTheOpeningWaitsForATune) {
    // Has to be set before the opening starts. In this region it plays only after a tune is
    // picked, and closing that choice plays nothing.
    UtilFunction::Set_Region_Server("jp");
    OpenTheOpening();
    Tap("CloseButton");
    Seconds(1);
    EXPECT_FALSE(IsShown("SkipButton"));
    Tap("Area_000");
    Seconds(1);
    Tap("Sound02");
    Seconds(1);
    EXPECT_TRUE(IsShown("SkipButton"));
}

}  // namespace
