/*
 * Checks the world map and the areas on it: the order of the stages, what is said at a locked
 * place, the rewards for stars and the prize of an area. Some tests go by taps from the home
 * screen. Others only log in and then read the tables or send requests themselves, so that the
 * server's own refusal is tested and not that of the screens. Players who need progress get it on
 * the server before they log in.
 */
#include "data/RowOf.h"
#include "data/item/ItemID.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/screen/controls/ScrollView.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/adventure/Progress.h"
#include "menus/adventure/start/EnemyLineUp.h"
#include "menus/adventure/start/StartPlan.h"
#include "menus/shared/Prices.h"
#include "net/NetworkManager.h"
#include "net/requests/quest/QuestRewards.h"
#include "net/requests/stage/StageRequests.h"
#include "sandbox/stage/Progress.h"
#include "state/UserData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/DeckData.h"
#include "state/quest/QuestData.h"
#include "state/quest/QuestStore.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "util/event/Packs.h"
#include "util/quest/QuestRules.h"

using PreLocalStatus::g_SelectStageInfo;

namespace {

using WorldMap = AdventureTest;

TEST_F(WorldMap, EveryDifficultyIsOneRoadThroughAllAreas) {
    LogIn();
    for (int difficulty = 1; difficulty <= Adventure::DIFFICULTIES; difficulty++)
        for (int place = 1, before = 0; place <= Adventure::AREAS; place++) {
            int index = Adventure::AreaIndex(difficulty, place);
            auto& area = RowOf<DataStage_AreaBase>(index)->excelData;
            auto stages = Adventure::StagesOf(index);
            ASSERT_EQ(std::ssize(stages), area.start_stage_vol) << index;
            // The area repeats the condition of its first stage, and the two must not drift apart.
            EXPECT_EQ(area.prev_stage, stages.front()->excelData.prev_stage) << index;
            if (difficulty > 1) before = 0;  // stars open it
            for (int expected = area.start_stage; auto& stage : stages) {
                auto& row = stage->excelData;
                EXPECT_EQ(std::tuple(row.Index, row.area, row.prev_stage),
                          std::tuple(expected++, index, before));
                // Each stage has to have someone to fight.
                EXPECT_FALSE(EnemyLineUp::Of(StartPlan(row.Index, 0)).empty()) << row.Index;
                before = row.Index;
            }
        }
}

TEST_F(WorldMap, ANewPlayerIsToldWhatOpensAPlace) {
    GoHome("new");
    OpenWorldMap();
    EXPECT_TRUE(IsShown("Area_1/Navi"));
    EXPECT_FALSE(IsShown("WorldArrow"));
    // Goes to the higher difficulty and back, and the toast has to be the same both times.
    for (const char* difficulty : {"Difficulty_001", "Difficulty_000"}) {
        for (const char* way : {"DifficultyButton", difficulty, "OkButton"}) {
            Tap(way);
            Seconds(1);
        }
        Tap("Area_2");
        EXPECT_EQ(Toast(), "Clear Lair of the Red Dragon (Normal) in The Green March to open Amberwood.");
        // Lets the toast go, or the next check could read the old one.
        Seconds(3);
    }
    Tap("SpecialButton");
    EXPECT_EQ(Toast(), "Clear The Weaver's Nest (Normal) in Mirefen to open Special Dungeons.");
    Seconds(3);
    Tap("Area_1");
    TapWhenReady("HardLock");
    EXPECT_EQ(Toast(), "Win all stars of Area 1, The Green March (Normal) first.");
    // The second area is still locked, so there is no way on to it.
    EXPECT_FALSE(IsShown("NextButton"));
    // The first Back leaves the area, the second the map.
    for (int i = 0; i < 2; i++) Seconds(2), Back();
    EXPECT_TRUE(IsOpen("ZiVuriScreen02"));
}

TEST_F(WorldMap, OpenedWithoutNewsItStillHasItsButtons) {
    GoHome("new");
    // Opened by its name and not through the AdventureButton, so it has to get its buttons without
    // what that way brings along.
    Screen("ZiVuriScreen_Area");
    Until([&] { return IsShown("Button_Panel"); });
}

TEST_F(WorldMap, StaysWhereItWasLeft) {
    GoHome("advanced");
    // Two places, so that a map which always opens at the same spot cannot pass both rounds.
    for (float place : {0.3f, 0.8f}) {
        OpenWorldMap();
        Get<ScrollView>("Map")->SetPosition(1, place);
        // Leaves by way of another screen, so the map has to remember its place beyond its own
        // closing.
        Screen("ZiVuriScreen_Quest");
        Screen("ZiVuriScreen02");
        OpenWorldMap();
        EXPECT_NEAR(Get<ScrollView>("Map")->Position(1), place, 0.01f);
        Screen("ZiVuriScreen02");
    }
}

TEST_F(WorldMap, TheServerKeepsAHigherDifficultyShut) {
    LogIn();
    // The first is open. 120701 still lacks the stars that open its area, and 120602 needs a win
    // at 120601, which is only started here and never won.
    for (auto [stage, isOpen] : {std::pair{120601, true}, {120701, false}, {120602, false}}) {
        NetworkManager::SendPacket_StartExploreStage(
            stage, 0, *UserData::sCharacterData->mStageDeckData->GetDataByStageIndex(stage));
        AwaitReply();
        // A refusal leaves the last battle as it was, so the index does not become that of the
        // stage asked for.
        EXPECT_EQ(UserData::sLastBattleData->StageIndex == stage, isOpen) << stage;
        SSSceneManager::CloseAllPopUp();
    }
}

TEST_F(WorldMap, ARewardForStarsLeadsToItsDifficultyAndIsPaidOnce) {
    GoHome();
    int crystals = AmountOwned(_tagITEMID::GEM);
    OpenWorldMap();
    EXPECT_TRUE(IsShown("Area_6/Dot"));
    Tap("Area_6");
    TapWhenReady("Reward_001/ReceiveButton");
    // Area 206 is area 6 at the difficulty the reward belongs to, so the tap on the map has
    // changed to that one.
    EXPECT_EQ(g_SelectStageInfo->nAreaIndex, 206);
    TapWhenReady("ZiVuriPopup_GetRune/CloseButton");
    Until([&] { return IsShown("Reward_001/Taken"); });
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 40);

    // The first was paid just now and the second is not earned yet. The server has to refuse both,
    // although the requests are sent without the screen's own checks.
    for (int takenOrUnearned : {719055, 719116}) {
        SSSceneManager::CloseAllPopUp();
        NetworkManager::SendPacket_QuestReward(takenOrUnearned);
        EXPECT_FALSE(AwaitReply());
    }
    EXPECT_EQ(AmountOwned(_tagITEMID::GEM), crystals + 40);
    ExpectFreshLoginAgrees();
}

TEST_F(WorldMap, ThePrizeOfAnAreaIsAnnouncedOnce) {
    GoHome("new", [](Account& player) {
        // Clears the ten stages of the first area, which is what its prize is for.
        for (int stage = 100101; stage <= 100110; stage++) ClearStage(player, stage);
    });
    OpenWorldMap();
    for (bool isFirst : {true, false}) {
        SSSceneManager::CloseAllPopUp();
        TapWhenReady("Area_2");
        // The absence of a popup cannot be waited for, so both rounds give it the same two seconds
        // to appear.
        Seconds(2);
        ASSERT_EQ(IsOpen("ZiVuriPopup_FirstStageReward"), isFirst);
        if (isFirst) {
            EXPECT_EQ(Text("About/Name"), "Osric");
            Tap("TouchButton");
            Seconds(1);
        }
        Back();
        Seconds(2);
    }
}

TEST_F(WorldMap, AWinAtAHigherDifficultyLeadsNoFurtherAtALowerOne) {
    GoHome("new", [](Account& player) {
        for (int stage = 100101; stage <= 100110; stage++) ClearStage(player, stage);
        // One win at the next difficulty, which must not count as progress at the first.
        ClearStage(player, 110101);
    });
    OpenWorldMap();
    TapWhenReady("Area_1");
    // Changes to the lower difficulty, at which only area 1 is finished.
    TapWhenReady("NormalTab");
    TapWhenReady("NextButton");
    Until([&] { return g_SelectStageInfo->nAreaIndex == 102; });
    Seconds(1);
    EXPECT_TRUE(IsShown("PrevButton"));
    // Area 102 has not been won at this difficulty, so the way ends here.
    EXPECT_FALSE(IsShown("NextButton"));
}

TEST_F(WorldMap, APackCountsItsClaimsForItsBonus) {
    LogIn();
    auto waits = [](int quest) {
        return Packs::CanClaim(ThisPlayer(), *RowOf<DataQuest_Achievement>(quest));
    };
    EXPECT_TRUE(waits(80924));
    EXPECT_FALSE(waits(80925));
    // The six parts of a pack, whose bonus is 81000. It is asked for before each claim, with 0 to
    // 5 of them taken, and has to stay shut each time.
    for (int quest = 81001; quest <= 81006; quest++) {
        EXPECT_FALSE(waits(81000));
        UserData::dOnceQuestDatas->SetIndex(quest);
        // What has been claimed cannot be claimed again.
        EXPECT_FALSE(waits(quest));
    }
    EXPECT_TRUE(waits(81000));
}

}  // namespace
