/*
 * Plays the opening battle as a new account would, once per random seed, and follows the tutorial
 * up to the first strike. Begin enters the stage, skips the story and waits for the lesson; the
 * test then taps through the pages while WhoIsShown tells which unit the shade leaves visible. The
 * last unit shown becomes the target of the two taps that must cost it health.
 */
#include "battle/camera/InGameCameraControl.h"
#include "battle/field/BattleChance.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/ScreenCues.h"
#include "engine/board/BoardCamera.h"
#include "state/account/SessionChoices.h"
#include "state/hero/DeckData.h"
#include "tests/battle/flow/BattleTest.h"
#include "tests/tours/ScreenCheck.h"

namespace {

constexpr char LESSON[] = "ZiVuriPopup_IngameTutorial_New";

/// A beginner in his first battle, who knows nothing but what he is told there.
class FirstBattle : public BattleTest {
protected:
    void Begin(int firstHero) {
        constexpr int GREEN_MEADOW = 100101;
        Enter(GREEN_MEADOW, Deck(GREEN_MEADOW, 4, firstHero));
        UserData::m_bSaveIngameAuto = false;
        g_Screen->ReloadAutoInfo(true);
        AwaitScene("ZiVuriPopup_Story");
        Tap("ZiVuriPopup_Story/SkipButton");
        AwaitScene(LESSON);
    }

    /// Who stands in the gap of the shade; empty when nobody does.
    Ref<PlayerBase> WhoIsShown() {
        Ref<Object> frame = Find("Hole/Frame");
        const BoardCamera& camera = *InGameCameraControl::GetInstance()->camera;
        for (auto& unit : PlayerManager::GetAllUnit())
            if (frame && PixelsOf(*frame).Contains(camera.ToScreen(unit->GetObject().WorldPosition())))
                return unit;
        return {};
    }
};

TEST_F(FirstBattle, ItsLessonCanBeFollowedByItsOwnWords) {
    LogIn("new");
    for (uint32_t seed = 1; seed <= 12 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        BattleChance::Seed(seed);
        Begin(static_cast<int>(seed % 3));
        Ref<PlayerBase> hero = All().GetCurrentTurnPlayer(), shown;
        EXPECT_TRUE(hero->m_bPlayerTeam);
        bool hasSeenHero = false;
        // Nine pages are the limit, so a lesson that refuses to close cannot hang the test.
        for (int pages = 0; IsOpen(LESSON) && pages < 9; ++pages) {
            EXPECT_TRUE(IsShown("Bubble/Arrow"));
            Seconds(2);
            std::string line = Text("Bubble/Line");
            TapAt(PixelsOf(*Find("Bubble/Line")).Center());
            if (IsOpen(LESSON) && Text("Bubble/Line") == line) ADD_FAILURE() << line;
            // Pages that show nobody leave shown alone, so after the loop it holds the last unit
            // pointed out, which the checks below require to be an enemy.
            if (Ref<PlayerBase> unit = WhoIsShown()) shown = unit;
            hasSeenHero |= shown == hero;
        }
        EXPECT_TRUE(hasSeenHero);
        EXPECT_GT(MapManager::GetInstance()->m_lMoveAbleHexs.size(), 1u) << "blue fields";
        ASSERT_TRUE(shown && !shown->m_bPlayerTeam && shown->m_sCurHex->m_bAttackable) << "an enemy on red";

        Seconds(1);
        float health = shown->GetHPPecent();
        TapHex(shown->m_sCurHex);
        PlayUntil([&] { return hero->m_sAct == ACT::ATTACKHILIGHT; });
        Seconds(0.5f);
        EXPECT_EQ(Text("TouchAgain"), "Touch it again to strike");
        TapHex(shown->m_sCurHex);
        // The strike may kill the target, so an empty or dead unit also ends the wait, and the
        // empty one is ruled out before its health is read.
        PlayUntil([&] { return !shown || shown->bDead || shown->GetHPPecent() < health; });
        EXPECT_FALSE(IsShown("TouchAgain"));
        Leave();
    }
}

}  // namespace
