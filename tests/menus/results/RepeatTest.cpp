// Runs of battles: the result screen takes the player's place.
#include "battle/field/FlowCues.h"
#include "battle/field/GameManager.h"
#include "battle/field/PlayerManager.h"
#include "battle/field/TurnManager.h"
#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_AreaBase.h"
#include "engine/base/Clock.h"
#include "engine/objects/Frame.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/results/battle/ResultHeroDeck.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/item/Pay.h"
#include "sandbox/player/Chance.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/hero/HeroStore.h"
#include "state/item/InventoryData.h"
#include "state/item/ItemStore.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/StageStore.h"
#include "tests/menus/adventure/AdventureTest.h"
#include "tests/tours/ScreenCheck.h"

using PreLocalStatus::g_SelectStageInfo;

namespace {

class Repeat : public AdventureTest {
protected:
    static constexpr char LIST[] = "ZiVuriPopup_RepeatWarRewardList";
    static constexpr int MEADOW = 100101;

    // The settings belong to the shared stage selection, so what a test writes here is what the
    // run itself reads.
    static AutoWarSettingData& Run() { return *g_SelectStageInfo->sRepeatWarSettingData; }
    static bool HasEnded() { return SSSceneManager::IsSceneActive(LIST); }
    static bool IsFighting() {
        Ref<GameManager> game = GameManager::GetInstance();
        return game && game->checkGameInplayStatus();
    }
    /// Or the battle is over.
    bool IsStriking() {
        // True while the unit whose turn it is attacks and the battle's side buttons are shown.
        // The exits count as well, so that a wait for the next blow also ends with the battle.
        Ref<PlayerManager> units = PlayerManager::GetInstance();
        Ref<PlayerBase> unit = units ? units->GetCurrentTurnPlayer() : nullptr;
        return (unit && unit->m_sAct == ACT::ATTACK && IsShown("Side/ChatButton")) ||
               IsShown("Exits/HomeButton");
    }
    // Starts the run from the stage's own screen, with the settings the test has written before.
    // The question about an empty slot may or may not come, so it is answered if it is there.
    void BeginRun() {
        OpenStartOf(MEADOW);
        Tap("RepeatWarButton");
        TapWhenReady("ZiVuriPopup_AutoWarSetting/StartButton");
        Seconds(1);
        if (IsOpen("OpTypedPopup")) Tap("YesButton");  // to a slot that is empty
    }
    /// Nobody touches the screen meanwhile.
    void Watch(const std::function<bool()>& isSo, double seconds) {
        // Each round moves the clock by a tenth of a second and runs one frame, without a tap. A
        // failed assertion leaves this method but not the test that called it.
        for (double end = Clock::RealTime() + seconds; !isSo(); Frame::Run()) {
            ASSERT_LT(Clock::RealTime(), end) << "It hangs on " << SSSceneManager::GetTopSceneName();
            Clock::Advance(0.1);
        }
    }
};

TEST_F(Repeat, TwentyBattlesNeedNobody) {
    // A fixed state of the dice makes the twenty battles run the same way each time.
    GoHome("advanced", [](Account& player) { Dice(player).state = 1; });
    Run().nSaveAutoCount = 20;
    // The rules that could end the run early are switched off, which leaves the number of battles
    // as the reason: 20 of 20.
    Run().nOpenRiftStop = 0;
    Run().nMaxLevelStopType = _tagREPEATWAR_MAX_HERO_STOP_TYPE::NONE;
    BeginRun();

    Watch(HasEnded, 1500);
    Seconds(1);
    EXPECT_EQ(Text("Reason"), ResManagerMessage::GetMsg(21287, {20, 20}));
    EXPECT_FALSE(UserData::lRepeatWarRewardDatas->Datas.empty());
    ExpectFreshLoginAgrees();
}

TEST_F(Repeat, EachRuleEndsARunAndSaysSo) {
    namespace Cap = _tagREPEATWAR_MAX_HERO_STOP_TYPE;
    constexpr int RIFT_AREA = 30004, RIFT_STAGE = 300401, RIFT = 77;
    GoHome();
    // The account must own a hero at the highest level; the cases below build their battle around
    // him.
    auto atItsCap = std::ranges::find_if(UserData::dHeroDatas->Datas,
                                         [](auto& owned) { return IsAtHighestLevel(*owned.second); });
    auto rift = New<RiftDungeonData>();
    rift->RID = RIFT;
    rift->AreaIndex = RIFT_AREA;
    UserData::lRiftDungeonDatas->Datas.push_back(rift);
    // Moves the battle into the rift, with the time left and the entries used as given. Against
    // the limit of 3 set below, (3600, 3) is open but used up, and (-1, 0) has entries left but
    // ran out a second ago.
    auto inRift = [&](BattleResultData& battle, int secondsLeft, int entries) {
        battle.nStageIndex = RIFT_STAGE;
        battle.nRID = RIFT;
        rift->RunoutTime = UtilFunction::GetNowGmTimeSecond() + secondsLeft;
        rift->MyTicketCount = entries;
    };
    Edit<DataStage_AreaBase>(RIFT_AREA).excelData.rift_enter_count = 3;

    // Each case pairs the message expected with the one change to a won battle that should cause
    // it.
    const std::pair<std::string, std::function<void(BattleResultData&)>> CASES[] = {
        {"21284", [](auto& battle) { battle.eResult = _tagGAME_RESULT_TYPE::DRAW; }},
        {"21285", [](auto& battle) { battle.aMyHeroData->aUnitDatas[0]->nUnitLevel--; }},
        {"21286", [](auto&) { Run().nMaxLevelStopType = Cap::ALL; }},
        {"21316", [&](auto&) { UserData::m_sFindRiftDungeonData->AreaIndex = RIFT_AREA; }},
        {"21663", [](auto&) { Run().nGetHeroPieceItemID = Run().nCurrentGetHeroPieceCount = 100; }},
        {"21665", [&](auto& battle) { inRift(battle, 3600, 3); }},
        {"21664", [&](auto& battle) { inRift(battle, -1, 0); }},
        {"21289", [](auto&) { UserData::sTicketData->AP = 0; }},
        {"Repeat_RunesFull", [](auto&) { Tune("c_rune_slot_max", 1); }},
    };
    for (auto& [reason, prepare] : CASES) {
        SCOPED_TRACE(reason);
        // Resets the run's settings alone. What a case changes in UserData or by Tune is not
        // undone by this loop, so the order matters when a case is added.
        Run() = {};
        Run().nSaveAutoCount = 5;
        auto battle = New<BattleResultData>();
        battle->eResult = _tagGAME_RESULT_TYPE::WIN;
        battle->nStageIndex = MEADOW;
        EndGameHeroUnitData& unit = *battle->aMyHeroData->aUnitDatas[0];
        unit.nHSN = atItsCap->second->HSN;
        unit.nUnitLevel = atItsCap->second->Level;
        prepare(*battle);
        // Taken from the battle after the preparation, since the rift cases change the stage.
        g_SelectStageInfo->nStageIndex = battle->nStageIndex;
        g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::AUTO);
        SSSceneManager::Screen("ZiVuriPopup_BattleResult", List{battle});

        Watch(HasEnded, 30);
        Seconds(1);
        std::string text = ResManagerMessage::GetMsg(reason);
        // Placeholders are filled in on the screen, so the text is compared from behind its last
        // brace. Without a brace, rfind gives npos, and npos + 1 is 0, which compares the whole
        // text.
        EXPECT_TRUE(Text("Reason").ends_with(text.substr(text.rfind('}') + 1))) << Text("Reason");
        Tap("OkButton");
        TapWhenReady("Exits/HomeButton");
        Seconds(2);
        AwaitReply();
        SSSceneManager::CloseAllPopUp();
    }
}

TEST_F(Repeat, AClimbEndsWithAWayBackThatCanBeRead) {
    constexpr int FLOOR = 500001;
    GoHome();
    Run().nSaveAutoCount = 5;
    // Makes a defeat in the tower end the run.
    Run().nTowerModeLoseStopStatus = 1;
    auto battle = New<BattleResultData>();
    battle->eResult = _tagGAME_RESULT_TYPE::LOSE;
    battle->nStageIndex = FLOOR;
    g_SelectStageInfo->nStageIndex = FLOOR;
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::AUTO);
    SSSceneManager::Screen("ZiVuriPopup_BattleResult", List{battle});
    Watch(HasEnded, 30);
    TapWhenReady("OkButton");
    Seconds(1);
    Rect hint = PixelsOf(*Find("Touch/Hint")), button = PixelsOf(*Find("Choices/RepeatButton"));
    // The hint has to begin to the right of the button's edge.
    EXPECT_GE(hint.min.x, button.max.x) << "it lies over it";
    EXPECT_EQ(Text("Touch/Hint"), "Touch to go back");
    Tap("Result/Touch");
    Until([] { return !SSSceneManager::IsSceneActive("ZiVuriPopup_BattleResult"); });
}

TEST_F(Repeat, AHeroAmongTheRewardsDoesNotHoldItUp) {
    GoHome();
    Run().nSaveAutoCount = 5;
    // Without energy the run ends after this result, so the test needs no second battle.
    UserData::sTicketData->AP = 0;
    auto battle = New<BattleResultData>();
    battle->eResult = _tagGAME_RESULT_TYPE::WIN;
    battle->nStageIndex = MEADOW;
    g_SelectStageInfo->nStageIndex = MEADOW;
    auto won = New<HeroDatas>();
    // A hero the player already owns serves as the one won; his effect must open and close again
    // without a touch.
    auto hero = UserData::dHeroDatas->GetBeginData();
    won->Datas.Set(hero->HSN, hero);
    g_SelectStageInfo->UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::AUTO);
    SSSceneManager::Screen("ZiVuriPopup_BattleResult",
                           List{battle, New<ListInventoryDatas>(), New<ListInventoryDatas>(), won});
    Watch([] { return SSSceneManager::IsSceneActive("ZiVuriPopup_GetHeroEffect"); }, 30);
    Watch(HasEnded, 30);
}

TEST_F(Repeat, ARunThatEndsWithItsFirstBattleCountsNoneYet) {
    GoHome();
    Run().nSaveAutoCount = 5;
    BeginRun();
    Watch(IsFighting, 60);
    // Stops the run while its first battle is still being fought. That battle is not counted,
    // hence the 0, and afterwards it is played to its end.
    for (auto button : {"RepeatButton", "StopButton", "YesButton"}) TapWhenReady(button);
    Seconds(1);
    EXPECT_EQ(Text("Reason"), "The run ends with this battle.");
    EXPECT_EQ(Text(std::string(LIST) + "/Frame/Title"), "Battles fought: 0");
    TapWhenReady("OkButton");
    GoOnUntil([&] { return IsShown("Exits/HomeButton"); });
}

TEST_F(Repeat, EnergyIsTakenInTheMiddleOfABattle) {
    GoHome("advanced", [](Account& player) {
        // Pays away all but 30: with 120 energy, 90 are taken.
        Pay(player, _tagITEMID::AP, Tickets(player).AP - 30);
        SendMail(player, "For the road", _tagITEMID::AP, 200);
    });
    Run().nSaveAutoCount = 2;
    BeginRun();
    Watch(IsFighting, 60);
    // Read once the battle is under way, so that its cost does not blur the comparison.
    int energy = UserData::sTicketData->AP;
    // The names follow the popups as they open over the battle and close again. Ten more battles
    // raise the count from 2 to 12, and the mail brings the energy.
    for (auto button :
         {"RepeatButton", "TenMoreButton", "ZiVuriPopup_AutoWarSetting/CloseButton", "YesButton",
          "MailButton", "TakeButton", "ZiVuriPopup_GetRune/CloseButton", "ZiVuriPopup_ItemAPList/CloseButton",
          "ZiVuriPopup_AutoWarSetting/CloseButton", "YesButton"})
        TapWhenReady(button);
    EXPECT_GT(UserData::sTicketData->AP, energy);
    Watch(IsFighting, 5);
    EXPECT_EQ(Run().nSaveAutoCount, 12);
}

TEST_F(Repeat, TheBattleWaitsForTheSettingsOfTheRunEvenInItsLastBlow) {
    GoHome();
    Run().nSaveAutoCount = 2;
    BeginRun();
    auto isStriking = [this] { return IsStriking(); };
    int turns = 0;
    g_Flow->TurnDecided.Add([&] { turns++; });
    // Opens the settings at every blow until the exits appear. At most the turn already under way
    // may be decided in the 30 seconds they stay open, and even the last blow must not replace
    // them with the result.
    for (Watch(isStriking, 60); !IsShown("Exits/HomeButton"); Watch(isStriking, 60)) {
        int before = turns;
        Tap("RepeatButton");
        Seconds(30);
        ASSERT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriPopup_AutoWarSetting");
        EXPECT_LE(turns, before + 1);
        Tap("ZiVuriPopup_AutoWarSetting/CloseButton");
        Seconds(1);
    }
    // Guards against a battle that was over before the loop had tested anything.
    EXPECT_GT(turns, 3);
}

TEST_F(Repeat, TheSettingsOfTheRunStayOpenWhenItsTurnsRunOut) {
    GoHome();
    BeginRun();
    Watch([this] { return IsStriking(); }, 60);
    // With no turns left the battle is due to end, but it must wait until the settings are closed.
    TurnManager::GetInstance()->SetRemainTurn(0);
    Tap("RepeatButton");
    Seconds(30);
    ASSERT_EQ(SSSceneManager::GetTopSceneName(), "ZiVuriPopup_AutoWarSetting");
    Tap("ZiVuriPopup_AutoWarSetting/CloseButton");
    Watch([this] { return IsShown("Exits/HomeButton"); }, 10);
}

TEST_F(Repeat, ThePlayerStopsItAndGoesOnByHand) {
    GoHome();
    Run().nSaveAutoCount = 5;
    Run().nOpenRiftStop = 0;
    Run().nMaxLevelStopType = _tagREPEATWAR_MAX_HERO_STOP_TYPE::NONE;
    BeginRun();
    // Here the first battle is over before the run is stopped, so it counts as one.
    Watch([&] { return IsShown("Exits/HomeButton"); }, 120);
    for (auto button : {"Choices/RepeatButton", "StopButton", "YesButton"}) TapWhenReady(button);
    Seconds(1);
    EXPECT_EQ(Text("Reason"), ResManagerMessage::GetMsg(21288));
    EXPECT_EQ(Text(std::string(LIST) + "/Frame/Title"), "Battles fought: 1");

    for (auto button : {"OkButton", "Buttons/RetryButton"}) TapWhenReady(button);
    // The old result must be gone first, or the wait for the next one would be met at once.
    GoOnUntil([&] { return !IsShown("Exits/HomeButton"); });
    GoOnUntil([&] { return IsShown("Exits/HomeButton"); });
    // Leaves time for a run that was not really stopped to begin again.
    Seconds(6);
    TapWhenReady("StageListButton");  // and no third battle has begun
    Until([] { return SSSceneManager::IsSceneActive("ZiVuriPopup_Select_ExploreStage"); });
    ExpectFreshLoginAgrees();
}

}  // namespace
