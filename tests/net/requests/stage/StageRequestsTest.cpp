/*
 * Plays the replies for stages, towers, rifts, raids and hero statistics into the client and
 * checks the state they leave, the quests they count and the screens they open. The fixture
 * provides a small stage table, a deck and 50 AP, and builds the common front part of a start
 * reply. Several tests send a request twice to show when it is held back: a refused call returns
 * false and puts nothing on the wire. Others give a good and a bad reply in turn, so their steps
 * depend on the order.
 */
#include "net/requests/stage/StageRequests.h"

#include "framework/overlays/UILoading.h"
#include "framework/settings/PlayerPrefManager.h"
#include "net/requests/hero/HeroStatsRequests.h"
#include "net/requests/stage/TowerRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/SystemLanguage.h"
#include "state/account/TicketData.h"
#include "state/guild/GuildData.h"
#include "state/hero/DeckData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStatsData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/HeroUnitData.h"
#include "state/social/RequestFriendHeroData.h"
#include "state/social/SocialStore.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/LastBattleData.h"
#include "state/stage/PreLocalStatus.h"
#include "state/stage/StageStore.h"
#include "state/stage/TowerStageData.h"
#include "tests/net/requests/RepliesTest.h"

namespace {

using namespace NetworkManager;
using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;
using PreLocalStatus::g_SelectStageInfo;

class StageReplies : public RepliesTest {
protected:
    // Stage 400101 lies in area 40001, which has mode 4, and stage 40001 lies in area 50001 with
    // mode 5. The number 40001 is thus an area in one table and a stage in the other, and the
    // deck's key as well.
    static constexpr int AWAKENING = 400101, TOWER = 40001;

    StageReplies() {
        Table("DataStage_AreaBase",
              R"([{"area_index": 40001, "mode": 4}, {"area_index": 50001, "mode": 5}])");
        Table("DataStage_StageBase",
              R"([{"Index": 400101, "area": 40001}, {"Index": 40001, "area": 50001}])");
        deck.nKey = 40001;
        // The cost of a start is seen as the difference between this and the AP left in the reply.
        UserData::sTicketData->AP = 50;
    }
    /// All of a start up to the monsters.
    Bytes Start(int apLeft) {
        // The order is that of the wire. The 2 after the six ticket numbers ends up as
        // nTowerHardEnterCount, the 3 and 4 after the deck as RewardCrystal and RewardAP.
        return Fields(YES, AWAKENING, 9, Fields(apLeft, 0, 0, 0, 0, 0), 2, 0, 0, deck, 3, 4, HeroUnitDatas());
    }
    DeckData deck;
};

TEST_F(StageReplies, AStartPaysCountsAndLeadsToTheLoadingScreen) {
    Quests(R"([{"index": 1, "type": 10, "category": 2011}, {"index": 2, "type": 10, "category": 2010},
               {"index": 3, "type": 10, "category": 1102}])");
    // The same friend stands in two slots, yet quest 1102 counts only 1 for this start.
    deck.aSlotHero[0].nFriendCSN = deck.aSlotHero[1].nFriendCSN = 8;
    SendPacket_StartExploreStage(AWAKENING, 9, deck);
    EXPECT_EQ(Sent(), Request(CI_StartExploreStage, AWAKENING, 9, deck));
    // The closing NO says that no helper follows. With YES the helper, his hero and a number come
    // after it, as in the next test.
    Reply(IC_StartExploreStage, Start(38), NO);

    EXPECT_TRUE(IsOpen("ZiVuriLoadingTip") && UILoading::IsShowingLoading());
    EXPECT_EQ(std::tuple(int{g_SelectStageInfo->nStageIndex}, g_SelectStageInfo->nRID),
              std::tuple(AWAKENING, 9));
    const LastBattleData& last = *UserData::sLastBattleData;
    EXPECT_EQ(std::tuple(last.StageIndex, last.DungeonSN, last.RewardCrystal, last.RewardAP,
                         last.sLastDeckData->nKey),
              std::tuple(AWAKENING, 9, 3, 4, 40001));
    EXPECT_EQ(UserData::sTowerStageData->nTowerHardEnterCount, 2);
    // AP fell from 50 to 38, so category 2011 counts the 12 that were spent, while 2010 does not
    // move.
    EXPECT_EQ(std::tuple(CountOf("2011|0|0|0|0"), CountOf("2010|0|0|0|0"), CountOf("1102|0|0|0|0")),
              std::tuple(12, 0, 1));
}

TEST_F(StageReplies, TheLastHelperStaysAFriendWhenTheNextBattleHasNone) {
    FriendData helper;
    helper.FriendCSN = 8;
    helper.FriendHelpTime = MONDAY;
    // The offer has the helper's number 8, by which the start finds it, marks it as used and
    // copies the time of help into it.
    auto offer = UserData::lRequestFriendHeroDatas->Datas.emplace_back(New<RequestFriendHeroData>());
    offer->nCSN = 8;
    Reply(IC_StartExploreStage, Start(50), YES, helper, HeroData(), 0);
    EXPECT_EQ(std::tuple(g_SelectStageInfo->bUseFriend, offer->nUse, offer->FriendHelpTime),
              std::tuple(true, 1, MONDAY));

    Reply(IC_StartExploreStage, Start(50), NO);
    EXPECT_EQ(std::tuple(g_SelectStageInfo->bUseFriend, g_SelectStageInfo->sFriendData->FriendCSN),
              std::tuple(false, 0));
    // The selected friend went back to number 0 above. This would fail if that reset wrote into an
    // object shared with the friend list.
    EXPECT_EQ(UserData::dFriendDatas->GetData(8)->FriendCSN, 8);
}

TEST_F(StageReplies, ARefusedStartForgetsTheBattleUnlessTheTowerIsShut) {
    // Code 20111 clears the remembered stage and opens nothing, whereas 20959 keeps it and leads
    // to the area screen. The code that opens the screen comes second, so the first round can
    // still find it closed.
    for (auto [code, stageKept, isOnTheMap] : {std::tuple{20111, 0, false}, {20959, TOWER, true}}) {
        UserData::sLastBattleData->StageIndex = TOWER;
        Reply(IC_StartExploreStage, NO, code);
        EXPECT_EQ(Message(), std::to_string(code));
        Close();
        EXPECT_EQ(std::tuple(UserData::sLastBattleData->StageIndex, IsOpen("ZiVuriScreen_Area")),
                  std::tuple(stageKept, isOnTheMap));
    }
}

TEST_F(StageReplies, ATowersNumbersAreFetchedOnceForEachMonth) {
    EmptyScenes({"ZiVuriPopup_StageClearHeroDeckStats"});
    // 77 is not in the stage table, so nothing is asked.
    EXPECT_FALSE(SendPacket_StageClear_HeroDeck_Stats(77, 3));
    EXPECT_TRUE(SendPacket_StageClear_HeroDeck_Stats(TOWER, 3));
    // The key on the wire joins both arguments: 4,040,001 is 4 * 1,000,000 + 40001. The popup gets
    // the plain stage index 40001 back.
    EXPECT_EQ(Sent(), Request(CI_StageClear_HeroDeck_Stats, 4'040'001));
    Reply(IC_StageClear_HeroDeck_Stats, 4'040'001, YES, 4'040'001, 100, 0);
    EXPECT_EQ(Given("ZiVuriPopup_StageClearHeroDeckStats", 0).As<int>(), TOWER);
    // The reply has filled this key, so the same question is not sent again. With 4 instead of 3
    // the key is another one, and the request goes out.
    EXPECT_FALSE(SendPacket_StageClear_HeroDeck_Stats(TOWER, 3));
    EXPECT_TRUE(SendPacket_StageClear_HeroDeck_Stats(TOWER, 4));
}

TEST_F(StageReplies, TheListOfRiftsOpensOnlyWhenThereIsOne) {
    EmptyScenes({"ZiVuriScreen_DungeonList"});
    // An empty list gives message 20399 instead of a screen. It has to come first, while the
    // screen has not been opened yet.
    Reply(IC_RiftList, 0);
    EXPECT_EQ(std::tuple(Message(), IsOpen("ZiVuriScreen_DungeonList")), std::tuple("20399", false));
    Close();
    Reply(IC_RiftList, 1, 1, 8, "Ann", 30001, MONDAY + HOUR, 0, 0, 0, 0, 0);
    EXPECT_TRUE(IsOpen("ZiVuriScreen_DungeonList"));
}

TEST_F(StageReplies, TheTowerOpensOnTheWorldMapAndIsNotAskedAgainTooSoon) {
    EmptyScenes({"ZiVuriPopup_TowerStageMode"});
    EXPECT_TRUE(SendPacket_TowerStageInfo());
    EXPECT_EQ(Sent(), Request(CI_TowerMode_Info, 1));
    TowerStageData tower;
    // The reset time lies 1000 seconds after the start, which matters for the last two moments in
    // the loop below.
    tower.nNextResetTime = MONDAY + 1000;
    Reply(IC_TowerMode_Info, 0, tower, 0, 0, GuildData(), 1, 0);
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Area") && IsOpen("ZiVuriPopup_TowerStageMode"));

    // More than 600 seconds must pass between two requests, so 600 is too soon and 601 is not. The
    // request at 601 starts the wait anew, and at 1000 only 399 seconds have gone. At 1001 the
    // reset time has passed, and that lets the request through although the wait is not over.
    for (auto [second, asks] : {std::pair{600, false}, {601, true}, {1000, false}, {1001, true}}) {
        SetNow(MONDAY + second);
        EXPECT_EQ(SendPacket_TowerStageInfo(), asks) << second;
        // The very first request carried 1, the repeated ones carry 0. When the call is held back,
        // nothing at all may have been sent.
        EXPECT_EQ(Sent(), asks ? Request(CI_TowerMode_Info, 0) : Requests());
    }
    EXPECT_TRUE(SendPacket_TowerHardRankingList(1) && SendPacket_TowerHardMyRanking(1));
    EXPECT_FALSE(SendPacket_TowerHardRankingList(0));
}

TEST_F(StageReplies, OnlyARaidThatIsNoPracticeUsesItsHeroesUp) {
    auto hero = UserData::dHeroDatas->Datas[11] = New<HeroData>();
    hero->HeroID = 1001;
    deck.aSlotHero[0].nSlotHSN = 12;  // sold
    // Only this slot leads to a hero that is owned. Serial 12 is not in dHeroDatas and must be
    // passed over without adding an entry.
    deck.aSlotHero[5].nSlotHSN = 11;
    // The practice comes first, as its check needs a list that no real raid has filled yet.
    for (int isPractice : {1, 0}) {
        Reply(IC_BossRaidStartDungeon, YES, 2, AWAKENING, 0, deck, isPractice, 0);
        // After the real raid the list has one entry, for hero 1001 with a count of 1. The key is
        // the HeroID, not the serial 11.
        EXPECT_EQ(Fields(*UserData::dBossRaidDeckUseDatas),
                  isPractice ? Fields(0) : Fields(1, 1001, 1001, 1));
    }
    Reply(IC_BossRaidStartDungeon, NO, 20111);
    EXPECT_EQ(std::tuple(Message(), UserData::sLastBattleData->StageIndex), std::tuple("20111", 0));
}

TEST_F(StageReplies, RaidRankingsComeByElementAndTheOwnRowsLast) {
    EmptyScenes({"ZiVuriPopup_BossRaid_Ranking"});
    Bytes lists;
    // Each of the ten lists holds a single entry whose key is the list's place in the reply.
    // Finding key 2 among the fire rankings and key 6 among the own water rows therefore proves
    // the order in which the lists are read.
    for (int key = 1; key <= 10; ++key) lists = Fields(lists, 1, key, BossRaidRankingData());
    Reply(IC_BossRaid_Ranking, 4, lists);
    EXPECT_TRUE(UserData::dBossRaidFireRankingDatas->GetData(2) &&
                UserData::dBossRaidWaterMyRankingDatas->GetData(6));
    EXPECT_EQ(Given("ZiVuriPopup_BossRaid_Ranking").As<int>(), 4);
}

TEST_F(StageReplies, ACommentStandsInTwoListsAndALikeCountsOnceInEach) {
    constexpr int HERO = 1001, ALL = 1000;
    int language = LanguageCode(PlayerPrefManager::Setting_Language.Get());
    EmptyScenes({"ZiVuriPopup_HeroStats"});
    // The reply below is fresh for this read time, so asking again at once for the same hero and
    // language is refused.
    Tune({{"c_herostats_readtime", 60}});
    HeroStatsMessageData comment;
    comment.nSN = 1;
    comment.nLanguageCode = language;
    // Two comment lists follow the statistics: one for the language with comment 1 in it, and an
    // empty one for ALL.
    Reply(IC_HeroStats, HERO, language, YES, 0, 0, 0, 0, 0, 0, Fields(language, 1, 1, comment),
          Fields(ALL, 0));
    EXPECT_EQ(Given("ZiVuriPopup_HeroStats").As<Ptr<HeroShowData>>()->HeroID, HERO);
    EXPECT_FALSE(SendPacket_Hero_Stats(HERO, language));

    comment.nSN = 2;
    // Comment 2 enters both lists and takes the place of comment 1, which is why each list counts
    // one entry further down.
    Reply(IC_HeroStatsMessageWrite, -1, 1, HERO, comment);
    EXPECT_EQ(Toast(), "20756");
    Reply(IC_HeroStatsMessageLike, 0, 2, 1, HERO);
    // A refused like shows its code and must change nothing, so the count stays at the 1 of the
    // reply before.
    Reply(IC_HeroStatsMessageLike, 20111, 2, 1);
    EXPECT_EQ(Toast(), "20111");
    for (int key : {language, ALL}) {
        auto list = UserData::dHeroStatsDatas->GetData(HERO)->mHeroStatsLanguageMessageDatas->GetData(key);
        EXPECT_EQ(std::tuple(list->Datas.Count(), list->GetData(2)->nLikeCount), std::tuple(1, 1));
    }
    // The like is also remembered by comment number, and the refusal after it has not taken that
    // back.
    EXPECT_TRUE(g_SelectStageInfo->checkUseHeroMessageLike(2));
}

}  // namespace
