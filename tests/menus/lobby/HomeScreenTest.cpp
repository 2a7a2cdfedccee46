/*
 * Taps the buttons of the home screen and checks which scene comes on top, and which locks and
 * dots a new player sees. Scenes that are only passed through are first replaced by empty ones, so
 * that a failure speaks of the button and not of the scene behind it. The replacement has to be in
 * place before the tap that loads the scene.
 */
#include "engine/objects/SceneText.h"
#include "framework/scenes/SSController.h"
#include "framework/settings/UserPrefs.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/menus/LobbyTest.h"

namespace {

class HomeScreen : public LobbyTest {
protected:
    /// Where the buttons lead is of interest here, and not what is there.
    static void MakeEmpty(const std::string& scene) {
        SceneTexts::Add("scenes/" + scene,
                        {"Empty.xml", "<scene name='" + scene + "' controller='MenuScene'/>"});
    }
};

TEST_F(HomeScreen, ButtonsLeadToTheirScenesAndBack) {
    GoHome();
    const std::pair<const char*, const char*> ways[] = {
        {"AdventureButton", "ZiVuriScreen_Area"},
        {"HeroButton", "ZiVuriPopup_HeroExpansionMenu"},
        {"HallButton", "ZiVuriScreen_HeroList"},
        {"RuneButton", "ZiVuriPopup_HeroRune"},
        {"InvenButton", "ZiVuriScreen_InvenList"},
        {"GachaButton", "ZiVuriScreen_Gacha"},
        {"QuestButton", "ZiVuriScreen_Quest"},
        {"EventButton", "ZiVuriPopup_Event"},
        {"FriendButton", "ZiVuriScreen_Friend"},
        {"ProductionButton", "ZiVuriScreen_Production"},
        {"SilverStoreButton", "ZiVuriPopup_SilverStore"},
        {"CostumeShopButton", "ZiVuriScreen_CostumeShop"},
        {"OptionButton", "ZiVuriScreen_Option"},
        {"NaviButton", "ZiVuriPopup_NaviMenu"},
        {"ChatButton", "ZiVuriPopup_Chatting"},
        {"StorageButton", "ZiVuriPopup_Inventory"},
    };
    for (auto [button, scene] : ways) {
        MakeEmpty(scene);
        Tap(button);
        Seconds(1.5f);
        // A wrong scene ends the test here, since the Back and the taps that follow would land on
        // the wrong screen and fail for no reason of their own.
        ASSERT_EQ(SSSceneManager::GetTopSceneName(), scene) << button;
        Back();
        Seconds(1.5f);
        ASSERT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriScreen02") << button;
    }
}

TEST_F(HomeScreen, OffersTheLastStageAgain) {
    constexpr int STAGE = 100102;
    GoHome();
    EXPECT_FALSE(IsShown("StageAgainButton"));
    UserPrefs::PreSetInt("UserPrefs_Lobby_StageAgain", STAGE);
    for (const char* scene :
         {"ZiVuriScreen_Option", "ZiVuriPopup_Select_ExploreStage", "ZiVuriPopup_Start_Explore"})
        MakeEmpty(scene);
    // The number was written past the home screen, so a visit to the options and back gives it the
    // occasion to look again.
    Tap("OptionButton");
    Seconds(1.5f);
    Back();
    Seconds(1.5f);
    EXPECT_TRUE(Text("StageAgainButton").ends_with("(Normal)"));
    Tap("StageAgainButton");
    Seconds(3);
    EXPECT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriPopup_Start_Explore");
    // Home, the choice of stages and the start lie on each other, so the button did not skip the
    // one in between.
    EXPECT_EQ(SSSceneManager::GetScreenCount(), 3);
    EXPECT_EQ(static_cast<int>(PreLocalStatus::g_SelectStageInfo->nStageIndex), STAGE);
}

TEST_F(HomeScreen, SendsNoNewPlayerToAClosedDoor) {
    GoHome("new");
    for (std::string button : {"RuneButton", "ShopButton", "GuildButton"}) {
        EXPECT_TRUE(IsShown(button + "/Locked")) << button;
        EXPECT_FALSE(IsShown(button + "/Dot")) << button;
    }
    EXPECT_FALSE(IsShown("NaviButton/Dot"));
    EXPECT_TRUE(IsShown("MailButton/Dot"));
}

}  // namespace
