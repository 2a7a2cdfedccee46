/*
 * Wins and breaks off ordinary stages, towers and rifts against the sandbox server, and checks
 * stars, rewards, costs and what may be entered next. Tests shape the server's account through
 * LogIn or OnServer; after a change by OnServer the client keeps its old picture until it logs in
 * again or hears from the server. Enter starts a battle, Win ends it and tells whether the server
 * accepted the result, and Leave goes out of it before the next one.
 */
#include "battle/end/BattleEnd.h"
#include "battle/field/TurnManager.h"
#include "data/main/DataMain_Story.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "menus/tower/TowerMode.h"
#include "net/NetworkManager.h"
#include "net/requests/stage/StageRequests.h"
#include "net/requests/stage/TowerRequests.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Tickets.h"
#include "sandbox/item/Pay.h"
#include "sandbox/stage/Dungeons.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/account/UserInfo.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroStore.h"
#include "state/item/ItemStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/StageStore.h"
#include "tests/battle/flow/BattleTest.h"

namespace {

class StageResults : public BattleTest {
protected:
    static constexpr int STAGE = 100101;

    /// A player who has heroes, and has cleared nothing; without stories and lessons.
    void LogInBeginner() {
        LogIn("new", [](Account& player) { GrantHero(player, 1101); });
        // Edits the tables of the two stages so that no story comes before the battle.
        for (int stage : {STAGE, STAGE + 1}) Edit<DataStage_StageBase>(stage).excelData.story_in = 0;
    }
    // Ends the battle at once with a chosen number of turns left, which has to be set before
    // EndGame since the stars depend on it: 29 left give two stars on the first stage, 30 give
    // three.
    bool Win(int turnsLeft = 60) {
        TurnManager::GetInstance()->m_nRemainTurn = turnsLeft;
        BattleEnd::EndGame(_tagGAME_RESULT_TYPE::WIN, false);
        return AwaitReply();
    }
    // A refusal may leave a message open, hence popups are closed before the answer is returned.
    bool MayEnter(int stage, int key = 0) {
        NetworkManager::SendPacket_StartExploreStage(stage, key, *Deck(stage, 1));
        bool may = AwaitReply();
        SSSceneManager::CloseAllPopUp();
        return may;
    }
    static int Stars(int stage) { return UserData::dStageClearGrades->GetData(stage)->GetStarCount(); }
};

TEST_F(StageResults, AFirstClearOpensTheNextStageAndPaysOnce) {
    LogInBeginner();
    EXPECT_FALSE(MayEnter(STAGE + 1));
    auto heroes = UserData::dHeroDatas->Datas.Count();
    Enter(STAGE, Deck(STAGE, 1));
    int hero = result->aMyHeroData->aUnitDatas[0]->nHSN;
    ASSERT_TRUE(Win(29));
    EXPECT_EQ(Stars(STAGE), 2);
    EXPECT_EQ(UserData::sCharacterData->StageClear, STAGE);
    EXPECT_EQ(UserData::dHeroDatas->GetData(hero)->Exp, result->nGetMonsterRewardExp);
    EXPECT_GT(result->nGetMonsterRewardExp, 0);
    Leave();

    // The 30 turns raise the two stars to three; the win with 1 turn left is worse and must not
    // lower them again.
    for (int turnsLeft : {30, 1}) {
        Enter(STAGE, Deck(STAGE, 1));
        ASSERT_TRUE(Win(turnsLeft));
        EXPECT_EQ(Stars(STAGE), 3);
        Leave();
    }
    // Three wins bring one hero in all, so repeats do not give it again.
    EXPECT_EQ(UserData::dHeroDatas->Datas.Count(), heroes + 1) << "the fairy";
    ExpectFreshLoginAgrees();
    EXPECT_TRUE(MayEnter(STAGE + 1));
}

TEST_F(StageResults, AStageEndsItsStoryThoughAHarderOneWasWonBefore) {
    constexpr int HARDER_STAGE = 110101;
    LogInBeginner();
    OnServer([](Account& player) { ClearStage(player, HARDER_STAGE); });
    LogInAgain();
    Enter(STAGE, Deck(STAGE, 1));
    ASSERT_TRUE(Win());
    EXPECT_TRUE(SSSceneManager::IsSceneActive("ZiVuriPopup_Story"));
}

TEST_F(StageResults, TheWayToTheThirdAreaBringsADefenceWithoutGapsThoughAHarderStageWasWonBefore) {
    constexpr int HARDER_STAGE = 110101, BEFORE_LAST = 100206, LAST_OF_SECOND_AREA = 100207;
    LogInBeginner();
    const OtherPlayer& helper = OtherPlayers().front();
    OnServer([&](Account& player) {
        for (int stage : {HARDER_STAGE, BEFORE_LAST}) ClearStage(player, stage);
    });
    LogInAgain();
    Ptr<DeckData> team = Deck(LAST_OF_SECOND_AREA, 1);
    // The second slot is lent: it carries the helper's CSN and the serial of one of the helper's
    // heroes, which is not among this player's own.
    team->aSlotHero[1].nFriendCSN = helper.CSN;
    team->aSlotHero[1].nSlotHSN = helper.Heroes()->Datas.begin()->first;
    UserData::sCharacterData->mStageDeckData->SetData(team);
    Enter(LAST_OF_SECOND_AREA, team);
    Game().m_nCurrentRoundStage = Game().m_nLastRoundStage;
    ASSERT_TRUE(Win());
    auto& defence =
        UserData::sCharacterData->mStageDeckData->GetData(_tagDEFAULT::ARENA_DEFENSE_DECK_INDEX)->aSlotHero;
    // The defence keeps the player's own hero in slot 0 but must fill slot 1 with another hero of
    // the player's, both here and in the server's copy.
    EXPECT_EQ(defence[0].nSlotHSN, team->aSlotHero[0].nSlotHSN);
    EXPECT_NE(defence[1].nSlotHSN, defence[0].nSlotHSN);
    EXPECT_TRUE(UserData::dHeroDatas->GetData(defence[1].nSlotHSN)) << "in the place of a borrowed hero";
    const DeckDatas& kept = *Character(sandbox.account).mStageDeckData;
    EXPECT_EQ(DataAt(kept.Datas, _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX)->aSlotHero[1].nSlotHSN,
              defence[1].nSlotHSN);
}

TEST_F(StageResults, AnUnfinishedBattleIsToldAtLoginAndCostsNothingAgain) {
    LogIn("advanced", [](Account& player) { StartEvent(player, _tagGMEVENT_TYPE::AP_PRICE).nValue1 = 50; });
    int energy = UserData::sTicketData->AP;
    Enter(STAGE);
    Leave();
    LogInAgain();
    EXPECT_EQ(UserData::sLastBattleData->StageIndex, STAGE);
    Enter(STAGE, UserData::sLastBattleData->sLastDeckData);
    // The first entry cost 2 and the second resumes that battle for nothing, so the sum is still 2
    // below the start.
    EXPECT_EQ(UserData::sTicketData->AP, energy - 2);
    Leave();

    NetworkManager::AddPacketHandler(PacketProtocol::EINTERCLIENT::IC_CancelCrashStartExplore,
                                     [](InPacket&) {});
    NetworkManager::SendPacket(OutPacket(PacketProtocol::ECLIENTINTER::CI_CancelCrashStartExplore));
    AwaitReply();
    // Leaves the player 1, less than the price of 2, so a refusal shows that the cancelled battle
    // is no longer free to enter.
    OnServer([](Account& player) { Pay(player, _tagITEMID::AP, Tickets(player).AP - 1); });
    EXPECT_FALSE(MayEnter(STAGE));
}

TEST_F(StageResults, ARefusedResultGivesNothingAndLeadsOut) {
    LogIn();
    Enter(STAGE);
    int exp = UserData::sCharacterData->PlayerExp;
    // Without an unfinished battle on its side the server has nothing the result could belong to,
    // and refuses it.
    OnServer([](Account& player) { UnfinishedBattle(player).ClearData(); });
    EXPECT_FALSE(Win());
    EXPECT_EQ(UserData::sCharacterData->PlayerExp, exp);
    Seconds(1);
    Back();
    Until([] { return !GameManager::GetInstance(); });
}

TEST_F(StageResults, ARepeatedRunCountsItsWinsAndGathersWhatTheyBring) {
    LogIn();
    auto& choice = *PreLocalStatus::g_SelectStageInfo;
    choice.nStageIndex = STAGE;
    choice.UpdateRepeatWarStatus(_tagREPEATWAR_STATUS_TYPE::AUTO);
    Enter(STAGE);
    ASSERT_TRUE(Win());
    EXPECT_EQ(result->nIsRepeatWar, 1);
    EXPECT_EQ(choice.sRepeatWarSettingData->nRepeatWarWinCount, 1);
    EXPECT_FALSE(UserData::lRepeatWarRewardDatas->Datas.empty());
}

TEST_F(StageResults, ATowerIsClimbedOnBothSidesAndARetryIsFree) {
    LogIn("advanced", [](Account& player) { Tower(player).nTowerNormalFloor = 0; });
    constexpr int TOWER = 50001;
    int first = DataStage_Tower_Floor::Instance()->GetNextTowerStageIndex(
        *DataStage_AreaBase::Instance()->GetResource(TOWER), UserData::sTowerStageData->nTowerCurrentMonth,
        1);
    Enter(first, {}, 1);
    Frames(2);
    EXPECT_EQ(Text("Round"), "Tower of Trials (Floor 1)");
    ASSERT_TRUE(Win());
    EXPECT_EQ(UserData::sTowerStageData->nTowerNormalFloor, 1);
    Leave();
    ExpectFreshLoginAgrees();

    // Noted after the first climb, so that the retry alone is measured.
    int energy = UserData::sTicketData->AP;
    Enter(first, {}, 1);
    EXPECT_TRUE(Game().GetReTryTowerMode());
    EXPECT_EQ(UserData::sTicketData->AP, energy);
}

TEST_F(StageResults, AClimbOfTheHardTowerIsInTheNextRanking) {
    LogIn("advanced", [](Account& player) { Tower(player).nTowerHardFloor = 0; });
    auto rank = [&] {
        // A request that was not sent brings no reply, and waiting for one would be in vain.
        if (NetworkManager::SendPacket_TowerHardMyRanking(0)) AwaitReply();
        return UserData::sMyTowerHardRankingData->nRanking;
    };
    int before = rank();
    Enter(FloorsOf(TowerMode::HardNow()).front().stage, {}, 1);
    ASSERT_TRUE(Win());
    EXPECT_NE(rank(), before);
}

TEST_F(StageResults, AFoundRiftCanBeEnteredAsOftenAsItAllows) {
    LogIn();
    constexpr int RIFT = 30101, ITS_STAGE = 301001;
    // At 100 the win is sure to find the rift, and one entry with one round is enough to use it
    // up.
    Edit<DataStage_AreaBase>(101).excelData.rift_chance = 100;
    Edit<DataStage_AreaBase>(RIFT).excelData.rift_enter_count = 1;
    Edit<DataStage_StageBase>(ITS_STAGE).excelData.roundgroup_vol = 1;
    // Key 7 belongs to no rift found so far; later the RID of the found one is passed in its
    // place.
    EXPECT_FALSE(MayEnter(ITS_STAGE, 7));
    Enter(STAGE);
    ASSERT_TRUE(Win());
    Leave();

    int rift = UserData::m_sFindRiftDungeonData->RID;
    Enter(ITS_STAGE, {}, rift);
    ASSERT_TRUE(Win());
    Leave();
    ExpectFreshLoginAgrees();
    // The one permitted entry is spent, so the right key is refused as well.
    EXPECT_FALSE(MayEnter(ITS_STAGE, rift));
}

}  // namespace
