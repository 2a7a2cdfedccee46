#include "battle/end/BattleEnd.h"
#include "battle/field/map/MapManager.h"
#include "battle/hud/controls/InGameOptionManager.h"
#include "battle/teams/LiveArenaTeams.h"
#include "battle/teams/SampleBattles.h"
#include "battle/terrain/HexTap.h"
#include "data/item/ItemID.h"
#include "framework/scenes/SSController.h"
#include "net/pvp/NetworkPVPManager.h"
#include "net/pvp/RealTimeState.h"
#include "net/requests/stage/BattleEntry.h"
#include "net/wire/PacketProtocol.h"
#include "sandbox/live/Rival.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/SessionChoices.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaStore.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildPVPUserData.h"
#include "state/guild/GuildPVPUserResultData.h"
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildRaidResultData.h"
#include "state/guild/GuildStore.h"
#include "state/hero/HeroStore.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthStore.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/battle/end/ModeTest.h"
#include "util/hero/InstantHero.h"

namespace {

using enum _tagGAME_RESULT_TYPE;
using enum PacketProtocol::ECLIENTINTER;
using PreLocalStatus::g_SelectStageInfo;

class ModeBattles : public ModeTest {
protected:
    static constexpr int RAID = 120002, A_REFUSAL = 20500;

    ModeBattles() { LogIn(); }

    static void Choose(int stage) {
        UserData::sCharacterData->mStageDeckData->SetData(Deck(stage, 4));
        g_SelectStageInfo->nStageIndex = stage;
    }
    /// A stage of the first area stands for the mode.
    static void Choose(AreaModeType mode, int stage) {
        PlayFirstAreaAs(mode);
        Choose(stage);
    }

    // The first arrangement has the same status, so the round number has to be checked with it;
    // either condition alone could hold at the wrong moment.
    void AwaitSecondArrangement() {
        PlayUntil([] {
            return Game().m_nCurrentRoundStage == 2 &&
                   Game().GetGameReadyStatus() == GameReadyStatus::Arrange;
        });
    }

    static void Skip(InPacket& request, int numbers) {
        while (numbers-- > 0) request.Decode4();
    }
    // Both raids begin their report alike, and what remains in the request afterwards belongs to
    // the mode. The result is handed back because the replies repeat it.
    static Ptr<BattleResultData> ReadRaidsHead(InPacket& request) {
        auto sent = Read<BattleResultData>(request);
        Read<ValueDatas>(request);
        Skip(request, 3);
        request.DecodeStr();
        return sent;
    }
};

// Fights the same defenders twice, first with the wounds of the sample war and then with the
// living ones set to 100, so that the second battle gives the measure for the first.
TEST_F(ModeBattles, GuildWarDefendersKeepTheirWounds) {
    StandIn({"ZiVuriPopup_GuildPVP_Result"});
    Answering(CI_GuildPVP_Result, Answer::RESULT, [](InPacket& request, OutPacket& reply) {
        auto sent = Read<BattleResultData>(request);
        Skip(request, 3);
        EXPECT_EQ(Read<GuildPVPDeckData>(request)->aSlotTowerID[0], 1);
        // The reply names as defender whomever the report's nRID names. The comparison of nCSN
        // after the battle therefore fails if the report carried another player.
        GuildPVPUserData defender;
        defender.nCSN = sent->nRID;
        // The numbers 60, 100 and 7 differ so that their places can be told apart on the screen:
        // it gets 7 as its second value, 100 as its third and 60 as its sixth.
        reply << sent << 60 << 100 << 7 << GuildPVPGuildData() << GuildPVPGuildData()
              << GuildPVPSimpleUserDatas() << GuildPVPSimpleUserDatas() << defender << Items({})
              << Items({{_tagITEMID::SILVER, 9}}) << GuildPVPUserResultDatas();
    });
    SampleBattles::PrepareGuildWar();
    Begin();
    auto& defenders = result->aMonsterHeroData->aUnitDatas;
    // A unit missing from the field still has its entry in the result: slot 2 is empty, yet entry
    // 2 names a hero, and entry 4 keeps its hero with 0 health.
    EXPECT_FALSE(All().GetHeroBySlot(false, 2));
    EXPECT_GT(defenders[2]->nHSN, 0);
    EXPECT_EQ(std::pair(defenders[4]->nHSN, defenders[4]->nStartHP), std::pair(3, 0));
    ASSERT_TRUE(All().GetHeroBySlot(true, 4) && All().GetHeroBySlot(false, 5));
    EXPECT_EQ(result->sPlayerGuildTower1->nUnitIndex, All().GetHeroBySlot(true, 4)->HeroID());
    int wounded = defenders[1]->nStartHP;

    for (auto& [hsn, hero] : UserData::sSelectGuildPVPUserData->sHeroData->Datas)
        if (hero->nRemainHP > 0) hero->nRemainHP = 100;
    Begin();
    // The first battle started this defender at four tenths of the health it has at 100. If the
    // full value is 1000, anything from 399 to 401 passes, which leaves room for rounding.
    EXPECT_NEAR(wounded, result->aMonsterHeroData->aUnitDatas[1]->nStartHP * 0.4, 1);

    int silver = Silver(), defender = UserData::sSelectGuildPVPUserData->nCSN;
    PlayToEnd();
    List shown = Given("ZiVuriPopup_GuildPVP_Result");
    ASSERT_EQ(shown.size(), 7u);
    EXPECT_EQ(std::tuple(shown[1].As<int>(), shown[2].As<int>(), shown[5].As<int>()), std::tuple(7, 100, 60));
    EXPECT_EQ(UserData::sSelectGuildPVPUserData->nCSN, defender);
    EXPECT_EQ(Silver(), silver + 9);
}

// The same battle is fought twice, and the answer gives back the reported round as the best one.
// The first run beats the old best, the second merely equals it, and equal does not count as new.
TEST_F(ModeBattles, TheGuildDungeonKnowsANewBest) {
    StandIn({"ZiVuriPopup_Guild_Dungeon_BattleResult"});
    Answering(CI_GuildDungeonResult, Answer::FLAG, [](InPacket& request, OutPacket& reply) {
        auto sent = Read<BattleResultData>(request);
        Skip(request, 4);
        GuildDungeonData today;
        today.nWeekDay = 5;  // the sample account has played the days before it
        today.nShowMyBestRound = sent->nRound;
        reply << sent << today << HeroDatas() << Items({}) << Items({}) << Items({{_tagITEMID::SILVER, 4}})
              << uint8_t{1};
    });
    int silver = Silver();
    for (bool isNewBest : {true, false}) {
        Choose(AreaModeType::GuildDungeon, 100104);
        Begin();
        PlayToEnd();
        List shown = Given("ZiVuriPopup_Guild_Dungeon_BattleResult");
        EXPECT_EQ(shown.at(3).As<bool>(), isNewBest);
        EXPECT_TRUE(shown.at(4).As<bool>());
        Leave();
    }
    EXPECT_EQ(UserData::mMyGuildDungeonDatas->GetData(5)->nShowMyBestRound, 2);
    EXPECT_EQ(Silver(), silver + 8);
}

TEST_F(ModeBattles, TheGuildDungeonIsArrangedBeforeEachRoundIfThePlayerWishes) {
    Choose(AreaModeType::GuildDungeon, 100104);
    UserData::m_bSaveNextRoundArrange = true;
    Begin();
    AwaitSecondArrangement();
    EXPECT_EQ(All().GetReaminHeroCount(false), 3);

    // The two hexes are noted first, because the units trade places: afterwards the m_sCurHex of
    // one is the hex the other had.
    Ref<Hex> first = All().GetHeroBySlot(true, 0)->m_sCurHex,
             second = All().GetHeroBySlot(true, 1)->m_sCurHex;
    HexTap::Tap(first);
    HexTap::Tap(second);
    EXPECT_EQ(All().GetHeroBySlot(true, 0)->m_sCurHex, second);
    EXPECT_EQ(All().GetHeroBySlot(true, 1)->m_sCurHex, first);
    Tap("BattleStartButton");
    PlayUntil([] { return !Game().m_bGameOver; });
    // Counts from here on, so that digests of round 1 do not pass for progress. With 10 at this
    // point the wait ends at 13.
    const size_t turns = digests.size();
    PlayUntil([&] { return digests.size() > turns + 2; });
    EXPECT_EQ(Game().m_nCurrentRoundStage, 2);
}

TEST_F(ModeBattles, LeavingWhileARoundIsArrangedIsReportedOnce) {
    StandIn({"ZiVuriPopup_Guild_Dungeon_BattleResult"});
    std::vector<_tagGAME_RESULT_TYPE> reported;
    Answering(CI_GuildDungeonResult, Answer::FLAG, [&](InPacket& request, OutPacket& reply) {
        auto sent = Read<BattleResultData>(request);
        Skip(request, 4);
        reported.push_back(sent->eResult);
        reply << sent << GuildDungeonData() << HeroDatas() << Items({}) << Items({}) << Items({})
              << uint8_t{0};
    });
    Choose(AreaModeType::GuildDungeon, 100104);
    UserData::m_bSaveNextRoundArrange = true;
    Begin();
    AwaitSecondArrangement();
    // The second call stands for a battle that is told to end while it is already ending. It must
    // not send the result again.
    BattleEnd::EndGame(LOSE, true);
    BattleEnd::EndGame(LOSE, true);
    EXPECT_FALSE(IsShown("BattleStartButton"));
    Given("ZiVuriPopup_Guild_Dungeon_BattleResult");
    EXPECT_EQ(reported, std::vector{LOSE});
}

TEST_F(ModeBattles, ARaidBossHasPartsAndItsScoreIsReported) {
    StandIn({"ZiVuriPopup_BossRaid_BattleResult"});
    int score = 0;
    Answering(CI_BossRaid_Result, Answer::FLAG, [&](InPacket& request, OutPacket& reply) {
        auto sent = ReadRaidsHead(request);
        auto raid = Read<BossRaidResultData>(request);
        EXPECT_EQ(raid->nDungeonElement, 2);
        score = request.Decode4();
        reply << sent << HeroDatas() << Items({{_tagITEMID::SILVER, 4}}) << HeroDatas()
              << BossRaidDungeonDatas() << raid;
    });
    Choose(RAID);
    Begin();
    Units parts = All().PartsOf(*All().GetBossRaid());
    EXPECT_EQ(parts.size(), 2u) << "it stands on three fields";
    EXPECT_EQ(std::ranges::count_if(parts, [](auto& part) { return part->m_sInstantHero->m_bWeakDummy; }), 1);
    EXPECT_EQ(Game().m_nBossRaidWeekStage, 1);
    EXPECT_TRUE(g_SelectStageInfo->checkBossIntroSkipStageIndex(RAID));
    PlayToEnd();
    EXPECT_EQ(Given("ZiVuriPopup_BossRaid_BattleResult").at(1).As<Ptr<ListInventoryDatas>>()->Datas.size(),
              1u);
    // Reads the score and puts 0 in its place, so that the number of this battle cannot be
    // mistaken for that of the practice run below.
    EXPECT_GT(std::exchange(score, 0), 300'000) << "the trophies ask for millions";
    Leave();

    g_SelectStageInfo->bPracticeGame = true;
    Begin();
    BattleEnd::EndGame(LOSE, true);
    Given("ZiVuriPopup_BossRaid_BattleResult");
    EXPECT_EQ(score, 0);
}

// The old standing is 5 and the answer brings 900. The screen has to be given 5 although the store
// holds 900 by the end, so the old value must be kept before the reply overwrites it.
TEST_F(ModeBattles, TheGuildRaidShowsHowItStoodBefore) {
    constexpr int STAGE = 100110;
    StandIn({"ZiVuriPopup_GuildRaid_BattleResult"});
    auto standing = [](int stage, int damage) {
        auto raid = New<GuildRaidData>();
        raid->nStageIndex = stage;
        raid->nInfoBossIndex = 101;
        raid->nDamage = damage;
        return raid;
    };
    Answering(CI_GuildRaid_ResultStage, Answer::RESULT, [&](InPacket& request, OutPacket& reply) {
        auto sent = ReadRaidsHead(request);
        auto raid = Read<GuildRaidResultData>(request);
        EXPECT_EQ(std::pair(sent->nParam1, raid->nStageIndex), std::pair(101, STAGE));
        Skip(request, 1);
        GuildRaidDatas stages;
        stages.SetData(standing(STAGE, 900));
        // An entry for stage 0 stands for no stage; the client has to drop it, as the last check
        // shows.
        stages.SetData(standing(0, 1));
        reply << sent << HeroDatas() << Items({}) << HeroDatas() << GuildRaidEnterUserData() << stages << raid
              << 0;
    });
    UserData::dMyGuildRaidDatas->SetData(standing(STAGE, 5));
    Choose(AreaModeType::Guild_Raid, STAGE);
    Begin();
    PlayToEnd();
    List shown = Given("ZiVuriPopup_GuildRaid_BattleResult");
    EXPECT_EQ(std::pair(shown.at(3).As<int>(), shown.at(4).As<int>()), std::pair(101, 5));
    EXPECT_EQ(UserData::dMyGuildRaidDatas->GetData(STAGE)->nDamage, 900);
    EXPECT_FALSE(UserData::dMyGuildRaidDatas->GetData(0));
}

TEST_F(ModeBattles, TheLabyrinthKeepsWoundsAndLeadsBackToItsFloor) {
    StandIn({"ZiVuriScreen_Labyrinth_Lobby", "ZiVuriPopup_GetItems"});
    int results = 0;
    Answering(CI_Labylinth_ResultStage, Answer::RESULT, [&](InPacket& request, OutPacket& reply) {
        auto sent = Read<BattleResultData>(request);
        Skip(request, 3);
        auto hero = New<LabyrinthUseHeroData>();
        hero->nHeroIndex = sent->aMyHeroData->aUnitDatas[0]->nUnitIndex;
        hero->nHSN = sent->aMyHeroData->aUnitDatas[0]->nHSN;
        hero->nRemainHP = 50;
        LabyrinthUseHeroDatas heroes;
        heroes.SetData(hero);
        reply << sent << LabyrinthData() << heroes << LabyrinthUseHeroDatas()
              << Items({{_tagITEMID::SILVER, ++results}});
    });
    Choose(AreaModeType::LabyrinthDungeon, 100101);
    Begin();
    int unhurt = result->aMyHeroData->aUnitDatas[0]->nStartHP;
    PlayToEnd();
    Given("ZiVuriPopup_GetItems");
    CloseTop();
    Given("ZiVuriScreen_Labyrinth_Lobby");
    EXPECT_EQ(g_SelectStageInfo->nStageIndex, 1400000);

    // The way back has moved the selection to 1400000, so the stage is chosen again. The mode of
    // the area was set by the first Choose and is not given again.
    Choose(100101);
    Begin();
    EXPECT_NEAR(result->aMyHeroData->aUnitDatas[0]->nStartHP, unhurt / 2, 1);
    BattleEnd::EndGame(LOSE, true);
    Given("ZiVuriScreen_Labyrinth_Lobby");
    EXPECT_EQ(results, 1);
}

TEST_F(ModeBattles, ARefusedResultIsToldAndLeadsOut) {
    struct Case {
        AreaModeType mode;
        PacketProtocol::ECLIENTINTER request;
        Answer::Shape shape;
        std::vector<int> numbers;
        const char* way;
    };
    const Case cases[] = {
        {AreaModeType::GuildDungeon, CI_GuildDungeonResult, Answer::FLAG, {A_REFUSAL}, "ZiVuriScreen02"},
        {AreaModeType::BossRaidDungeon, CI_BossRaid_Result, Answer::FLAG, {A_REFUSAL}, "ZiVuriScreen02"},
        {AreaModeType::Guild_Raid,
         CI_GuildRaid_ResultStage,
         Answer::RESULT,
         {1, A_REFUSAL},
         "ZiVuriScreen02"},
        {AreaModeType::LabyrinthDungeon,
         CI_Labylinth_ResultStage,
         Answer::RESULT,
         {A_REFUSAL},
         "ZiVuriScreen_Labyrinth_Lobby"},
        {AreaModeType::Guild_PVP_Dungeon,
         CI_GuildPVP_Result,
         Answer::RESULT,
         {A_REFUSAL},
         "ZiVuriScreen_Guild_Lobby"},
    };
    StandIn({"ZiVuriScreen_Labyrinth_Lobby", "ZiVuriScreen_Guild_Lobby"});
    for (const Case& each : cases) {
        SCOPED_TRACE(static_cast<int>(each.mode));
        // Plain, because the answer writes its head itself. A FLAG mode gets the byte 0 and then
        // 20500, the guild raid gets 1 and then 20500, the labyrinth and the guild war 20500
        // alone.
        Answering(each.request, Answer::PLAIN, [&](InPacket& request, OutPacket& reply) {
            request.Position = request.Length();
            if (each.shape == Answer::FLAG) reply << uint8_t{0};
            for (int number : each.numbers) reply << number;
        });
        each.mode == AreaModeType::Guild_PVP_Dungeon ? SampleBattles::PrepareGuildWar()
                                                     : Choose(each.mode, 100101);
        Begin();
        BattleEnd::EndGame(LOSE, false);
        // A refusal arrives as a reply all the same, and AwaitReply tells it by false. The message
        // gets a moment after that before its button is tapped.
        EXPECT_FALSE(AwaitReply());
        Seconds(0.5f);
        Tap("OkButton");
        Given(each.way);
    }
}

TEST_F(ModeBattles, TrainingTriesAHeroTwiceOverAtItsBest) {
    g_SelectStageInfo->nStageIndex = 999'999'999;
    g_SelectStageInfo->nPreviewHeroID = 1101;
    Begin();
    ASSERT_EQ(All().GetReaminHeroCount(true), 2);
    Ref<PlayerBase> pupil = All().GetHeroBySlot(true, 1);
    EXPECT_EQ(pupil->m_sInstantHero->GetLevel(), 70);
    for (const UnitSkillData& slot : pupil->m_lSkillData) {
        const auto& skill = DataHero_SkillBase::Instance()->GetResource(slot.nSkillID)->excelData;
        // A skill whose table gives 0 as its highest level still counts as level 1, hence the
        // maximum with 1.
        EXPECT_EQ(skill.skill_lv, std::max(skill.skill_maxlv, 1));
        EXPECT_EQ(slot.nCoolTime, 0);
    }
    PlayUntil([&] {
        for (const Ref<PlayerBase>& unit : PlayerManager::GetAllUnit()) unit->m_bAuto = true;
        return digests.size() > 30;
    });
    EXPECT_FALSE(Game().m_bGameOver);
}

/// Against the stand-in server's own player, who passes.
class LiveBattles : public ModeBattles {
protected:
    using State = _tagRealTimeStateType;

    // Brings the client into a live battle. The packets go out in the order of login, matching,
    // ready and picking, each after the state it depends on has been reached, and the battle is
    // loaded after State::Enter.
    LiveBattles() {
        StandIn({"ZiVuriPopup_RealTimeArena_Result", "ZiVuriScreen_RealTimeArena_Lobby",
                 "ZiVuriScreen_RealTimeArena_Deck"});
        StartLiveClients();
        Screen("ZiVuriScreen02");
        Live().SendPacket_PostPVPLogin();
        Await(State::Login);
        Live().SendPacket_StartPVPMatching(true, 0);
        Await(State::Found_Match);
        Live().SendPacket_SelectPVPHeroReady();
        Await(State::Select_Hero);
        Pick();
        Await(State::Enter);
        BattleEntry::StartVersus(BattleEntry::BattleChoice(REALTIME_ARENA_STAGE), {},
                                 [](SSController& loading) { Live().StayFor(loading); });
        AwaitBattle();
    }
    static NetworkPVPManager& Live() { return *NetworkPVPManager::GetInstance(); }
    void Await(State state) {
        Until([=] { return Live().CurState() == state; }, 30);
    }

    void Pick() {
        RealTimePVPRoomData& room = *UserData::dRealTimePVPRoomData;
        // Compares by HeroID and not by hsn, so a second copy of a hero is refused too. It looks
        // at both decks and at the picks of this step, which are not in a deck yet.
        auto isTaken = [&](const Ptr<HeroData>& hero, const std::vector<Ptr<HeroData>>& picks) {
            for (bool isOwn : {true, false})
                for (auto& [hsn, other] : room.GetPVPDeckData(isOwn)->mHeroDatas->Datas)
                    if (other->HeroID == hero->HeroID) return true;
            return std::ranges::count(picks, hero->HeroID, &HeroData::HeroID) > 0;
        };
        // The other player has the odd steps. After step 0 is sent the wait is for index 2, when
        // step 1 has been played as well.
        for (int step = 0; step < PvpPicks::STEPS; step += 2) {
            std::vector<Ptr<HeroData>> picks;
            auto [slot, end] = PvpPicks::OfStep(step);
            for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
                if (std::ssize(picks) < end - slot && !isTaken(hero, picks)) picks.push_back(hero);
            Live().SendPacket_SelectPVPHero(picks);
            Until([&] { return room.nSelectHeroIndex == step + 2; });
        }
        for (bool isOwn : {false, true}) {
            Await(isOwn ? State::Leader_Hero : State::Ban_Hero);
            RealTimePVPDeckData& deck = *room.GetPVPDeckData(isOwn);
            // The comparison serves as an index: 0 for the first slot, 1 if that hero is banned.
            // With 11 and 12 in the deck and 11 banned, 12 is taken.
            int first =
                deck.mDeckData->aSlotHero[deck.mDeckData->aSlotHero[0].nSlotHSN == deck.nBanHSN].nSlotHSN;
            (isOwn ? deck.nLeaderHSN : deck.nBanHSN) = first;
            Live().SendPacket_SelectPVPHero(deck);
        }
    }

    /// Strikes whom it can, and else comes nearer; after a walk without a target it passes.
    void Play() {
        Ref<PlayerBase> unit = All().GetCurrentTurnPlayer();
        // Does nothing until a unit of this player waits for orders and the manager lets the game
        // go on; the caller asks again and again.
        if (!unit || !unit->m_bPlayerTeam || !unit->IsAwaitingOrders() || !Live().PlayOn()) return;
        Ref<Hex> nearest;
        int least = 99;
        for (const Ref<PlayerBase>& enemy : PlayerManager::GetAllUnit()) {
            if (enemy->m_bPlayerTeam) continue;
            if (enemy->m_sCurHex->m_bAttackable) return HexTap::Tap(enemy->m_sCurHex);
            // Looks through the pairs of a reachable hex and an enemy and keeps the closest. Of
            // equal distances the first one found stays, and 99 stands for none yet.
            for (const Ref<Hex>& hex : MapManager::GetInstance()->m_lMoveAbleHexs)
                if (int distance = MapManager::GetDistance(hex, enemy->m_sCurHex); distance < least)
                    std::tie(least, nearest) = std::pair(distance, hex);
        }
        // The unit has not walked while both hexes are the same. A call after the walk finds them
        // different and passes, if no enemy can be struck by then.
        unit->m_sCurHex == unit->m_sBeforeMoveHex ? HexTap::Tap(nearest)
                                                  : InGameOptionManager::GetInstance()->OnPassClick();
    }
};

TEST_F(LiveBattles, AreFoughtByWayOfTheServerToTheirResult) {
    EXPECT_EQ(All().GetReaminHeroCount(true), 4);
    EXPECT_EQ(All().GetReaminHeroCount(false), 4);
    PlayUntil([&] {
        if (!Game().m_bGameOver) Play();
        return Game().m_bGameOver;
    });
    List shown = Given("ZiVuriPopup_RealTimeArena_Result");
    EXPECT_EQ(shown.at(0).As<_tagGAME_RESULT_TYPE>(), WIN);
    EXPECT_GT(shown.at(1).As<int>(), 0);
}

TEST_F(LiveBattles, WhoLeavesHasLost) {
    Await(State::Ingame);
    BattleEnd::EndGame(LOSE, true);
    EXPECT_EQ(Given("ZiVuriPopup_RealTimeArena_Result").at(0).As<_tagGAME_RESULT_TYPE>(), LOSE);
}

TEST(LiveArenaPlaces, AreThoseOfTheDeckAndThenTheLowestFreeOnes) {
    DeckData deck;
    deck.SetSlotOrders("0|2~1|2~2|5~7|1");
    // The deck's text gives the places 2, 2, 5 and 1. The repeated 2 is kept twice, 5 does not
    // come back for a team of four, and 3, which the deck does not give, is filled in as the
    // lowest place still free.
    EXPECT_EQ(LiveArenaTeams::GetRealTimeArenaRespownPos(deck, 4), (std::vector{2, 2, 1, 3}));
}

}  // namespace
