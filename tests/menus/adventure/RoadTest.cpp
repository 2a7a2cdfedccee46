// Whole battles, reached and left by taps.
#include "data/item/ItemID.h"
#include "engine/base/Clock.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/map/UnfinishedBattle.h"
#include "menus/shared/Prices.h"
#include "sandbox/item/Grant.h"
#include "sandbox/stage/Progress.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/account/TicketData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "util/stage/StageQueries.h"

using namespace UtilFunction;
using PreLocalStatus::g_SelectStageInfo;
#include "battle/field/GameManager.h"
#include "sandbox/account/Character.h"
#include "sandbox/player/Chance.h"
#include "sandbox/stage/Battles.h"

namespace {

// Plays from the map through a battle to its result, and compares what the client shows with what
// the server keeps.
class Road : public AdventureTest {
protected:
    static constexpr char RESULT[] = "ZiVuriPopup_BattleResult";

    void FightToResult() {
        // The button has to be there too, since the result is on top before it can be left.
        GoOnUntil([&] { return IsShown("Exits/HomeButton") && SSSceneManager::GetTopSceneName() == RESULT; });
    }
    // From the home screen to the start popup of the first stage in area 1 that is still to be
    // won: 100101 for a new player, 100102 once that is cleared.
    void GoToFirstStart() {
        OpenWorldMap();
        Tap("Area_1");
        TapWhenReady("EnterButton");
    }
    static int Energy() { return UserData::sTicketData->AP; }
};

TEST_F(Road, ANewPlayerWinsTheFirstAreaAndGrows) {
    // A fixed state of the player's dice gives the same draws in each run.
    GoHome("new", [](Account& player) { Dice(player).state = 1; });
    GoToFirstStart();
    // The stage moves on only after a win, while battles counts each attempt. HasFailure ends the
    // loop when an assertion has failed inside a helper, as that leaves only the helper.
    for (int stage = 100101, battles = 0; stage <= 100110 && !HasFailure();) {
        // Ten stages in at most 14 battles leave room for four defeats.
        ASSERT_LT(battles++, 14) << "Stage " << stage << " is too hard.";
        EXPECT_EQ(g_SelectStageInfo->nStageIndex, stage);
        TapWhenReady("StartButton");
        FightToResult();
        bool hasWon = IsStageCleared(stage);
        // Stages 100101 to 100105 have to be won at the first attempt; later ones may be tried
        // again.
        ASSERT_TRUE(hasWon || stage > 100105) << "One of the first stages was lost: " << stage;
        // Adds 1 for a win and 0 for a defeat.
        stage += hasWon;
        // After the win at 100110 the stage is 100111, so the way leads to the map as it does
        // after a defeat, and not to a next stage.
        TapWhenReady(hasWon && stage <= 100110 ? "Buttons/NextButton" : "Exits/WorldButton");
        if (!hasWon) TapWhenReady("Area_1"), TapWhenReady("EnterButton");
    }
    Until([&] { return IsShown("Area_2/Navi"); }, 20);
    EXPECT_GE(UserData::sCharacterData->GetPlayerLevel(), 2);
    EXPECT_GE(UserData::dHeroDatas->GetBeginData()->Level, 5);
    // 20 stars over ten stages are two for each on average.
    EXPECT_GE(UserData::dStageClearGrades->GetAreaStarGradeCount(101), 20);
    ExpectFreshLoginAgrees();
}

/// Whichever of the four messages is lost on its way.
struct RoadWithCut : Road, testing::WithParamInterface<std::tuple<bool, bool>> {};
// Two flags make four cases: the start or the result of a battle, and the request or the reply of
// each.
INSTANTIATE_TEST_SUITE_P(, RoadWithCut, testing::Combine(testing::Bool(), testing::Bool()));

TEST_P(RoadWithCut, ABattleIsPaidAndRewardedOnce) {
    auto [isResult, isReply] = GetParam();
    GoHome("new", [](Account& player) {
        // With 100101 cleared, the battle that follows is 100102.
        ClearStage(player, 100101);
        Grant(player, _tagITEMID::PLAYEREXP, ExpOfPlayerLevel(20));  // a new level would fill the energy up
    });
    constexpr int WORN_SCROLL = 900011;
    int energy = Energy();
    GoToFirstStart();
    // The popup has to be done with its own messages before the cut is set, or one of those would
    // be hit in place of the start.
    Until([&] { return IsShown("Helper_000") && !SSSceneManager::CheckSceneWaitKey(); });
    Seconds(1);
    // Counted before the cut, so that a higher number later proves that the client has connected
    // anew.
    int connections = line.Connections();
    // The flag is copied under its own name, so that the lambda holds a plain bool and not the
    // structured binding.
    auto cut = [&, isReply = isReply] { (isReply ? line.toClient : line.toServer).cutAfter = 8; };
    // For the start, the cut has to be set before the tap. For the result it waits until the
    // battle is running, so that the start gets through whole.
    if (!isResult) cut();
    Tap("StartButton");
    if (isResult) {
        GoOnUntil([] { return GameManager::GetInstance() != nullptr; });
        cut();
    }
    GoOnUntil([&] { return line.Connections() > connections; });
    // Lifts the cut in both directions, or the new connection would break as well.
    line.toClient.cutAfter = line.toServer.cutAfter = -1;
    FightToResult();

    EXPECT_TRUE(IsStageCleared(100102));
    // One battle costs 3; had the repeated start been charged again, 6 would be gone.
    EXPECT_EQ(Energy(), energy - 3);
    // A reward given twice would show as 2.
    EXPECT_EQ(AmountOwned(WORN_SCROLL), 1);
    log.clear();  // it tells of the cut
    ExpectFreshLoginAgrees();
}

TEST_F(Road, ABattleThatWasLeftInTheMiddleIsOfferedAgain) {
    GoHome();
    // The same stage is left twice, once to turn the offer down and once to take it up. Either way
    // no unfinished battle may remain, on the client or on the server.
    for (std::string answer : {"NoButton", "YesButton"}) {
        OpenStartOf(110201);
        Tap("StartButton");
        GoOnUntil([] { return GameManager::GetInstance() != nullptr; });
        // Read once the battle is running, so its price is already paid.
        int energy = Energy();
        Seconds(2);
        SSSceneManager::Screen("ZiVuriScreen02");
        Seconds(2);
        // The new login brings the unfinished battle back from the server's records.
        LogInAgain();
        SSSceneManager::CloseAllPopUp();
        Seconds(1);
        Tap("AdventureButton");
        ClickOn(5);
        ASSERT_TRUE(IsTold(20332));
        ClickOn(2, 1.5f);  // beside it
        Back();
        Seconds(1);
        ASSERT_TRUE(IsTold(20332)) << "Only a button answers.";
        Tap(answer);
        AwaitReply();
        // A yes goes on with the same battle to its result, while a no has nothing more to play.
        if (answer == "YesButton") FightToResult();
        // It may have grown in the meantime; what counts is that nothing is charged a second time.
        EXPECT_GE(Energy(), energy);
        EXPECT_EQ(UserData::sLastBattleData->StageIndex, 0);
        OnServer([](Account& player) { EXPECT_EQ(UnfinishedBattle(player).StageIndex, 0); });
    }
    EXPECT_EQ(UserData::m_nExplore_Difficulty, 2);
}

TEST_F(Road, TheNextAreaOfAHigherDifficultySaysWhichStarsOpenIt) {
    GoHome();
    // The result is made by hand and handed to the scene, so no battle has to be won at this
    // difficulty.
    auto battle = New<BattleResultData>();
    battle->eResult = _tagGAME_RESULT_TYPE::WIN;
    battle->nStageIndex = 120607;
    SSSceneManager::Screen(RESULT, List{battle});
    TapWhenReady("Result/Touch");
    TapWhenReady("Buttons/NextButton");
    EXPECT_EQ(Toast(), "Win all stars of Area 7, The Fallen Keep (Hard) first.");
    EXPECT_FALSE(IsOpen(START));
}

TEST_F(Road, ASeriesFightsAsManyBattlesAsWereChosen) {
    GoHome();
    int energy = Energy();
    OpenStartOf(100101);
    Tap("RepeatWarButton");
    TapWhenReady("RiftStop");
    // Three times ten less brings the count down to its lowest, 1, and the plus makes it 2.
    for (auto button : {"NeverTab", "TenLessButton", "TenLessButton", "TenLessButton", "Stepper/PlusButton"})
        Tap(button);
    EXPECT_EQ(Text("Stepper/Box/Count"), "2");
    // The full path is needed because the start popup below has a StartButton too.
    Tap("ZiVuriPopup_AutoWarSetting/StartButton");
    GoOnUntil([] { return SSSceneManager::IsSceneActive("ZiVuriPopup_RepeatWarRewardList"); });
    // Two battles at 3 each.
    EXPECT_EQ(Energy(), energy - 6);
}

}  // namespace
