/*
 * Feeds the client arena replies written field by field, and checks the screens it opens, the
 * records it keeps and when it asks the server again. Time is set by hand where the age of a list
 * or ranking matters. Several handlers depend on what came before: a fight needs the chosen
 * opponent, a revenge its entry in the results, and a replay its entry in the battle log. The
 * tests put these in place first, and the replay is also tried without.
 */
#include "net/requests/arena/ArenaRequests.h"

#include "net/requests/arena/ArenaRecordRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/RequestTimes.h"
#include "state/account/TicketData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaResultData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/hero/HeroStore.h"
#include "state/social/RankingData.h"
#include "state/social/RankingStore.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/net/requests/RepliesTest.h"
#include "util/arena/stArenaMatchShowData.h"
#include "util/stage/Seasons.h"

namespace {

using namespace NetworkManager;
using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

class ArenaReplies : public RepliesTest {
protected:
    ArenaReplies() {
        EmptyScenes({"ZiVuriScreen_Arena_Lobby", "ZiVuriScreen_Arena_ExploreDeck", "ZiVuriLoading_arena",
                     "ZiVuriPlay02"});
    }
    // The base data is looked up at once, so a test that needs a hero's class has to set the table
    // before it calls this.
    static Ptr<HeroData> AddHero(HeroDatas& heroes, int serial, int id) {
        auto hero = heroes.Datas[serial] = New<HeroData>();
        hero->HSN = serial;
        hero->HeroID = id;
        hero->FindBaseData();
        return hero;
    }
};

// A list of six is still good after 60 seconds and too old after 61. Five opponents, or six of the
// season before, are asked for again after 9 seconds already.
TEST_F(ArenaReplies, OnlyAWholeListOfThisSeasonIsKeptForAMinute) {
    Tune({{"c_arena_origin_time", MONDAY - 5 * WEEK}});
    for (auto [opponents, seasonsOld, second, asks] :
         {std::tuple{6, 0, 60, false}, {6, 0, 61, true}, {5, 0, 9, true}, {6, 1, 9, true}}) {
        ArenaData standing;
        standing.nSeason = Seasons::Arena(MONDAY).number - seasonsOld;
        Bytes list = Fields(opponents);
        // The bytes grow round by round: the count first, then slot and opponent for each entry.
        for (int slot = 1; slot <= opponents; ++slot) list = Fields(list, slot, ArenaMatchUserData());
        Reply(IC_Arena_Match_List, 0, standing, list, 0);
        EXPECT_TRUE(IsOpen("ZiVuriScreen_Arena_Lobby"));
        UserData::m_SendArenaListUpdateTime = MONDAY;
        SetNow(MONDAY + second);
        EXPECT_EQ(SendPacket_ArenaMatchUserList(), asks) << opponents << " " << seasonsOld << " " << second;
    }
    Reply(IC_Arena_Match_Create, 20891);
    Close();
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Area"));
}

TEST_F(ArenaReplies, ADefenceLocksItsHeroesAndCountsWhenItHasAGuardianAndAPriest) {
    Table("DataHero_HeroBase",
          R"([{"id": 1, "classtype": 1}, {"id": 2, "classtype": 5}, {"id": 3, "classtype": 2}])");
    Quests(R"([{"index": 1, "type": 10, "category": 730}])");
    for (int serial = 1; serial <= 5; ++serial) AddHero(*UserData::dHeroDatas, serial, std::min(serial, 3));
    // Nobody holds serial 9, so the first deck does not count. Serials from 3 on are all hero 3,
    // which gives the second deck class types 1, 2, 2, 2, without a 5. The third has 1, 5, 2, 2
    // and counts.
    for (auto [serials, count] :
         {std::pair{std::array{1, 2, 3, 9}, 0}, {{1, 3, 4, 5}, 0}, {{1, 2, 3, 4}, 1}}) {
        DeckData deck;
        for (size_t slot = 0; slot < 4; ++slot) deck.aSlotHero[slot].nSlotHSN = serials[slot];
        Reply(IC_Arena_Save_Defense_Deck, YES, deck);
        EXPECT_EQ(CountOf("730|0|0|0|0"), count);
        // This is hero 3, then 4, then 3 again: a deck that does not count locks its heroes, too.
        EXPECT_EQ(UserData::dHeroDatas->GetData(serials[2])->Lock, 1);
    }
}

TEST_F(ArenaReplies, AnOpponentFightsOnlyInCostumesThatItOwns) {
    ArenaMatchUserData& rival = *UserData::sCurrentBattleMatchUserData;
    Table("DataHero_Costume", R"([{"id": 20}])");
    rival.nMatchSlot = 3;
    rival.nDefenderCSN = rival.sHeroCostumeListDatas->CSN = 8;
    rival.sHeroCostumeListDatas->SetData(Decoded<HeroCostumeData>(Fields(20, 1001, 0, 0)));
    // The costume's number serves as the serial, too, so each hero is found by it below. The
    // rival's list holds only 20: costume 7 falls back to 0, while 1 stays although it is not
    // listed.
    for (int costume : {1, 7, 20}) {
        auto hero = AddHero(*rival.mHeroDatas, costume, 1001);
        hero->UserCSN = 8;
        hero->HeroCostume = costume;
    }
    SendPacket_ArenaStart(0, DeckData());
    EXPECT_EQ(Sent(), Request(CI_Arena_Start, 3, 8, 0, DeckData()));
    Reply(IC_Arena_Start, 0, TicketData(), DeckData(), 0);

    auto shown = Given("ZiVuriLoading_arena", 0).As<Ptr<ArenaMatchUserData>>()->mHeroDatas;
    EXPECT_EQ(
        std::tuple(shown->Datas[1]->HeroCostume, shown->Datas[7]->HeroCostume, shown->Datas[20]->HeroCostume),
        std::tuple(1, 0, 20));
    EXPECT_EQ(PreLocalStatus::g_SelectStageInfo->nStageIndex, 600100);
}

TEST_F(ArenaReplies, RankingsComeEveryTenMinutesAndTheLogEveryMinute) {
    // Nothing is due 30 seconds after the first request. At 90 the log is older than a minute, and
    // YES asks for it alone; at 660 the rankings are older than ten minutes, and NO asks for them
    // again.
    for (auto [second, sent] : {std::pair{0, Request(CI_Arena_RankingAndRecord, NO)},
                                {30, Requests()},
                                {90, Request(CI_Arena_RankingAndRecord, YES)},
                                {660, Request(CI_Arena_RankingAndRecord, NO)}}) {
        SetNow(MONDAY + second);
        EXPECT_EQ(SendPacket_ArenaResultList(), !sent.empty());
        EXPECT_EQ(Sent(), sent) << second;
    }
    // The 40 and the 30 differ, so that fields read in the wrong order would show below.
    Reply(IC_Arena_RankingAndRecord, 0, NO, 0, Fields(1, RankingData()), 0, 0, 0, 40, 30, 0);
    Reply(IC_Arena_RankingAndRecord, 0, YES, Fields(1, 77, ArenaResultData()), 0, 0);
    EXPECT_EQ(std::tuple(UserData::lPrevWorldRankingData->Datas.size(),
                         int{UserData::nPrevArenaRankMasterGradeUserCount},
                         UserData::sArenaResultDatas->Datas.Has(77), UserData::sArenaReplayDatas->bDecoded),
              std::tuple(1u, 30, true, true));
}

TEST_F(ArenaReplies, ARevengeShowsBothSidesAndIsFetchedOnce) {
    (UserData::sArenaResultDatas->Datas[77] = New<ArenaResultData>())->nRewardArenaStar = 2;
    ArenaMatchUserData rival;
    rival.nDefenderCSN = 8;
    // The 2 stars expected on the rival's side come from the result kept under 77, not from this
    // reply.
    Reply(IC_Arena_Revenge_Data, 0, 77, rival);
    List given = m_given["ZiVuriScreen_Arena_ExploreDeck"].As<List>(), sides = given[0].As<List>();
    ASSERT_EQ(sides.size(), 2u);
    auto own = sides[0].As<Ptr<stArenaMatchShowData>>(), other = sides[1].As<Ptr<stArenaMatchShowData>>();
    EXPECT_EQ(std::tuple(own->sArenaMatchUserData->nDefenderCSN, own->sDeckList->nKey),
              std::tuple(OWN_CSN, 60001));
    EXPECT_EQ(std::tuple(other->sArenaMatchUserData->nDefenderCSN, other->nRewardArenaStar, other->isDisable,
                         given[2].As<int>()),
              std::tuple(8, 2, false, 77));
    // The data for 77 is held now, so no second request goes out.
    EXPECT_FALSE(SendPacket_ArenaRevengeData(77));
}

TEST_F(ArenaReplies, OnlyAReplayOfTheLogPlaysAndABrokenOneLeadsBackToTheLobby) {
    ReplayInGameData moves;
    moves.nRSN = 4;
    // No battle log has named replay 4 yet, so its moves alone must not start a fight.
    Reply(IC_Arena_GetReplayData, 0, moves);
    EXPECT_FALSE(IsOpen("ZiVuriLoading_arena"));

    ReplayData replay;
    replay.nDefenderCSN = 8;
    Reply(IC_Arena_GetBattleLogList, 0, 1, 4, replay);
    Reply(IC_Arena_GetReplayData, 0, moves);
    EXPECT_TRUE(IsOpen("ZiVuriLoading_arena") && PreLocalStatus::g_SelectStageInfo->bReplayMode());
    EXPECT_EQ(UserData::sCurrentBattleMatchUserData->nDefenderCSN, 8);

    // Stands for a replay that is running, so that the error has a screen to leave.
    Open("ZiVuriPlay02");
    Reply(IC_Arena_SetReplayDataError, 0, 4);
    Close();
    EXPECT_TRUE(IsOpen("ZiVuriScreen_Arena_Lobby") && !IsOpen("ZiVuriPlay02"));
    EXPECT_EQ(UserData::sArenaReplayDatas->GetData(4)->nReplayDataError, 1);
}

}  // namespace
