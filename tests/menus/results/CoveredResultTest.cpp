// The top bar can lay a shop over a result before it takes touches.
#include "engine/base/Clock.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/TicketData.h"
#include "state/stage/BattleResultData.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "tests/tours/ScreenCheck.h"

namespace {

class CoveredResult : public AdventureTest {
protected:
    // Waits until the shop is really on top before going back; otherwise the Back could reach the
    // result beneath it.
    void LookIntoTheShop() {
        Tap("Items/Crystal");
        Until([] { return SSSceneManager::GetTopSceneName() == "ZiVuriScreen_Shop"; });
        Seconds(1);
        Tap("BackButton");
    }
};

// Covers the result twice, before it takes touches and again at the level-up, and each time it
// must go on from where it was.
TEST_F(CoveredResult, ItGoesOnAfterwards) {
    static constexpr char RESULT[] = "ZiVuriPopup_BattleResult";
    GoHome();
    auto battle = New<BattleResultData>();
    battle->eResult = _tagGAME_RESULT_TYPE::WIN;
    battle->nStageIndex = 100101;
    auto show = [&] {
        const bool HAS_NEW_LEVEL = true;
        SSSceneManager::Screen(
            RESULT, List{battle, Value(), Value(), Value(), Value(), Value(), Value(), HAS_NEW_LEVEL});
        Until([] { return SSSceneManager::GetTopSceneName() == RESULT; });
    };
    show();
    Seconds(0.5f);
    EXPECT_FALSE(IsShown("Touch"));
    LookIntoTheShop();
    TapWhenReady("Touch");
    EXPECT_TRUE(IsShown("LevelUp"));
    Seconds(1);
    LookIntoTheShop();
    TapWhenReady("LevelUp/LvUpTourch");
    Until([&] { return IsShown("Exits/HomeButton"); });

    int energy = UserData::sTicketData->AP;
    for (const char* button : {"Buttons/RetryButton", "Buttons/NextButton"}) {
        SCOPED_TRACE(button);
        // Remembers where the button will be, then shows the result afresh and taps there before
        // the button has appeared. The unchanged energy below proves that no battle was begun.
        glm::vec2 place = PixelsOf(*Find(button)).Center();
        SSSceneManager::Screen("ZiVuriScreen02");
        AwaitOnTop("ZiVuriScreen02");
        show();
        TapAt(place);
        ClickOn(8);
        EXPECT_TRUE(IsShown(button)) << "Clicks that pass the result begin no battle.";
    }
    EXPECT_EQ(UserData::sTicketData->AP, energy);

    UserData::sTicketData->AP = 7;
    // Energy starts to grow from this moment, so advancing by one recovery time adds exactly one
    // point: 7 becomes 8.
    UserData::sTicketData->APGenTime = UtilFunction::GetNowGmTimeSecond();
    Clock::Advance(Tuning("c_ap_recover"));
    Seconds(1);
    EXPECT_TRUE(Text("Energy/Points").starts_with("8/"))
        << "energy comes in here, too: " << Text("Energy/Points");
}

}  // namespace
