#include <random>

#include "battle/end/BattleEnd.h"
#include "battle/field/BattleChance.h"
#include "battle/field/map/MapManager.h"
#include "battle/hud/controls/InGameOptionManager.h"
#include "battle/hud/controls/SkillManager.h"
#include "battle/teams/SampleBattles.h"
#include "battle/terrain/HexTap.h"
#include "data/hero/DataHero_Tower.h"
#include "data/item/ItemID.h"
#include "data/stage/arena/DataStage_Arena_Week_Buff.h"
#include "framework/values/RecordHelpers.h"
#include "net/requests/arena/ArenaEntry.h"
#include "net/wire/PacketProtocol.h"
#include "state/Defaults.h"
#include "state/ValueData.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/TicketData.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/arena/ArenaResultData.h"
#include "state/arena/ArenaStore.h"
#include "state/arena/GuardTowerData.h"
#include "state/arena/ReplayData.h"
#include "state/arena/ReplayInGameData.h"
#include "state/social/OtherUserData.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/battle/end/ModeTest.h"
#include "util/arena/ArenaDeeds.h"
#include "util/hero/InstantHero.h"

namespace {

using enum _tagGAME_RESULT_TYPE;
using enum PacketProtocol::ECLIENTINTER;
using PreLocalStatus::g_SelectStageInfo;
using Kind = ReplayActionData::eActionType;

class ArenaFights : public ModeTest {
protected:
    // AVENGED is the result that Judge's reply names as avenged, and REPLAY the number it gives
    // the record; the tests look for both again on the client's side.
    static constexpr int AVENGED = 9, REPLAY = 31;

    ArenaFights() {
        StandIn({"ZiVuriPopup_Arena_Point_Result", "ZiVuriPopup_Arena_Report", "ZiVuriScreen_Arena_Lobby"});
        Answering(CI_Arena_Result, Answer::FLAG,
                  [this](InPacket& request, OutPacket& reply) { Judge(request, reply); });
        Answering(CI_Arena_SetReplayDataError, Answer::RESULT,
                  [this](InPacket& request, OutPacket& reply) { reply << (reported = request.Decode4()); });
        LogIn();
    }

    void Judge(InPacket& request, OutPacket& reply) {
        // The request is read strictly in the order it was written. The values and the four
        // numbers are not used, but they must be decoded, or the record behind them would be read
        // from the wrong place.
        auto sent = Read<BattleResultData>(request);
        Read<ValueDatas>(request);
        for (int number = 0; number < 4; number++) request.Decode4();
        fight = Read<ReplayData>(request);
        moves = Read<ReplayInGameData>(request);
        fight->nRSN = REPLAY;

        ArenaData standing;
        standing.nArenaPoint = 1450;
        OtherUserCommonValueData revenges;
        revenges.nOtherCSN = sent->nRID;
        revenges.nValue = 2;
        reply << sent << HeroDatas() << standing << 25 << -30 << 0 << AVENGED << revenges;
        // The reply's length depends on the outcome. A win carries this list and later the number
        // 2, a draw leaves out both, and a loss ends after the honour points.
        if (sent->eResult == WIN) reply << Items({});
        // Two entries of the same item, which the points popup must show as one sum: 5 + 7 = 12.
        reply << Items({{_tagITEMID::HONORPOINT, 5}, {_tagITEMID::HONORPOINT, 7}});
        if (sent->eResult == LOSE) return;
        reply << Items({{_tagITEMID::GEM, 3}}) << HeroDatas() << TicketData();
        if (sent->eResult == WIN) reply << 2;
        reply << Items({});
    }

    /// Any skill, and any field that answers; mostly one with somebody to strike.
    void TapAtRandom(std::mt19937& chance) {
        Ref<PlayerBase> unit = All().GetCurrentTurnPlayer();
        // Called again and again while the battle runs, so it does nothing between turns, during
        // an action or in a turn of the computer.
        if (!unit || !unit->IsAwaitingOrders() || unit->IsPlayedByComputer()) return;
        // Walks do not end a turn: who has nobody in reach might wander for minutes.
        if (chance() % 5 == 0 && unit->m_sCurHex != unit->m_sBeforeMoveHex)
            return InGameOptionManager::GetInstance()->OnPassClick();
        if (chance() % 4 == 0)
            return SkillManager::GetInstance()->OnAbilityButton(static_cast<int>(chance() % 4));
        // With a target already chosen, three times in four the same field is tapped again, so
        // that most strikes are carried out and not merely aimed.
        Ref<PlayerBase> aim = unit->m_sReadyAttackData.sTargetPlayer;
        if (aim && chance() % 4 != 0) return HexTap::Tap(aim->m_sCurHex);
        Hexes choices = MapManager::GetInstance()->m_lMoveAbleHexs;
        // A field with somebody to strike goes in eight times. With ten fields to walk to and one
        // foe in reach, 8 of 18 draws are a strike.
        for (const Ref<PlayerBase>& other : PlayerManager::GetAllUnit())
            if (other->m_sCurHex->m_bAttackable) choices.insert(choices.end(), 8, other->m_sCurHex);
        if (!choices.empty()) HexTap::Tap(choices[chance() % choices.size()]);
    }

    void Fight(int teams, bool isAuto) {
        // The number seeds the taps and also picks the teams and the week's buff: 6 gives buff 3,
        // and 7 gives buff 4. Together with a seeded BattleChance this makes a fight repeatable.
        std::mt19937 chance(static_cast<unsigned>(teams));
        SampleBattles::PrepareArena(teams);
        g_SelectStageInfo->nLastArenaWeekBuffIndex = teams % 4 + 1;
        Begin(isAuto);
        PlayUntil([&] {
            // Taps stop once the end is recorded.
            if (result->nRecordEndTime == 0) TapAtRandom(chance);
            return result->nRecordEndTime != 0;
        });
        AwaitTop("ZiVuriPopup_BattleResult");
        // Judge has set fight by the time the result popup is up. It is then encoded and read once
        // more, now outside the server's answer.
        fight = AsTheClientReadsIt(*fight);
    }

    /// What the server has read knows no table rows.
    static Ptr<ReplayData> AsTheClientReadsIt(const ReplayData& record) {
        OutPacket written(0);
        // A new packet already holds its head. Its size is taken before the record is written, so
        // that only the bytes behind it are read back.
        size_t head = written.Body().size();
        record.EncodeData(written);
        InPacket packet({written.Body().begin() + static_cast<ptrdiff_t>(head), written.Body().end()});
        return Read<ReplayData>(packet);
    }

    void BeginReplay() {
        // The opponent is rebuilt from the record itself, not taken over from the fight just
        // played.
        UserData::sCurrentBattleMatchUserData = fight->GetDefenderArenaMatchUserData();
        PreLocalStatus::BattleChoice replay(_tagDEFAULT::ARENA_DUNGEON_STAGE_INDEX);
        replay.sReplayData = fight;
        replay.sReplayInGameData = moves;
        g_SelectStageInfo->Choose(replay);
        Begin();
    }

    void AwaitTop(const std::string& scene) {
        PlayUntil([&] { return IsReady(scene); });
        Seconds(0.6f);
    }

    void EndAs(_tagGAME_RESULT_TYPE outcome) {
        Begin();
        // Ends the battle at once with the wished outcome, so nothing has to be fought out.
        BattleEnd::EndGame(outcome, false);
        AwaitTop("ZiVuriPopup_BattleResult");
    }

    Ptr<ReplayData> fight;  // as the server has got them
    Ptr<ReplayInGameData> moves;
    int reported = 0;
};

// ARENA_FIGHTS=30 for a long run, and FIRST_FIGHT=1000 for others. The same number gives the same fight.
TEST_F(ArenaFights, ReplayTurnForTurnFromTheirEncodedRecord) {
    const char *wanted = std::getenv("ARENA_FIGHTS"), *from = std::getenv("FIRST_FIGHT");
    const int first = from ? std::atoi(from) : 0;
    for (int teams = first; teams < first + (wanted ? std::atoi(wanted) : 3); teams++) {
        SCOPED_TRACE(teams);
        BattleChance::Seed(static_cast<uint32_t>(teams));
        // Fights 2, 5, 8 and so on play themselves, the others are tapped. The usual three runs
        // thus cover both ways.
        Fight(teams, teams % 3 == 2);
        // Copied, because the replay fills digests with its own turns.
        std::vector<std::string> fought = digests;
        ASSERT_GT(moves->lReplayActionDatas.size(), 0u);

        BeginReplay();
        PlayUntil([&] { return reported != 0 || !GameManager::GetInstance(); }, [] { return 0.23; });
        // The turns are compared before the report is looked at, so a failure names the first turn
        // that went another way.
        for (size_t turn = 0; turn < std::min(fought.size(), digests.size()); turn++)
            ASSERT_EQ(digests[turn], fought[turn]) << "in turn " << turn;
        ASSERT_EQ(reported, 0);
        ASSERT_GE(digests.size(), fought.size());
        AwaitTop("ZiVuriPopup_ReplayResult");
    }
}

TEST_F(ArenaFights, ACorruptedRecordIsReportedAndNeverHangs) {
    Fight(0, true);
    using Actions = std::vector<Ptr<ReplayActionData>>;
    // Expects the fight to hold at least one action of the wanted kind.
    auto first = [](Actions& actions, Kind kind) -> ReplayActionData& {
        return **std::ranges::find(actions, kind, &ReplayActionData::ActionType);
    };
    // One fault each: a skill slot or field out of range, a walk that starts where the unit does
    // not stand, an unknown kind of action, another hero's serial, and a record that breaks off
    // after one action.
    const std::function<void(Actions&)> corruptions[] = {
        [&](Actions& all) { first(all, Kind::Skill).sSkillData->nSkillSlot = 9; },
        [&](Actions& all) { first(all, Kind::Skill).sSkillData->target.X = -4000; },
        [&](Actions& all) { first(all, Kind::Move).sMoveData->to.Y = 99; },
        [&](Actions& all) { first(all, Kind::Move).sMoveData->from.X++; },
        [](Actions& all) { all.front()->ActionType = static_cast<Kind>(7); },
        [](Actions& all) { all.front()->nHSN++; },
        [](Actions& all) { all.resize(1); },
    };
    Ptr<ReplayInGameData> sound = moves;
    for (const auto& corrupt : corruptions) {
        SCOPED_TRACE(&corrupt - corruptions);
        // Each fault is put into a new copy of the sound record, so they do not add up.
        moves = UtilFunction::FieldDeepClone(sound);
        corrupt(moves->lReplayActionDatas);
        BeginReplay();
        AwaitTop("OpTypedPopup");
        // Reads the number and clears it in one step; a leftover would pass for a report of the
        // next replay.
        EXPECT_EQ(std::exchange(reported, 0), REPLAY);
        Tap("OkButton");
        Given("ZiVuriScreen_Arena_Lobby");
    }
}

// What is damaged at random may also be a lawful record of another fight: then it is played to that end.
TEST_F(ArenaFights, ARecordDamagedAtRandomIsReportedOrPlayedToAnEnd) {
    const char* wanted = std::getenv("ARENA_FIGHTS");
    std::mt19937 chance(1);
    auto below = [&](size_t count) { return static_cast<int>(chance() % count); };
    Ptr<ReplayInGameData> sound;
    for (int number = 0; number < (wanted ? std::atoi(wanted) : 4); number++) {
        SCOPED_TRACE(number);
        // Eight damaged copies share one fight: numbers 0 to 7 use fight 0, and number 8 fights
        // anew. The usual four runs need a single fight.
        if (number % 8 == 0) Fight(number, true), sound = moves;
        moves = UtilFunction::FieldDeepClone(sound);
        auto& actions = moves->lReplayActionDatas;
        for (const Ptr<ReplayActionData>& action : actions) {
            // Three actions in four stay as they are. A chosen walk ends one field lower, the same
            // or one higher in X, so even a chosen one may be unchanged.
            if (below(4) != 0) continue;
            if (action->ActionType == Kind::Move) action->sMoveData->to.X += below(3) - 1;
            if (action->ActionType != Kind::Skill) continue;
            action->sSkillData->nSkillSlot = below(4);
            // The comparison counts as 0 or 1, which moves the target by one in a quarter of the
            // cases.
            action->sSkillData->target.Y += below(4) == 0;
        }
        BeginReplay();
        // Either end will do: a report, or a battle that has closed after its last action.
        PlayUntil([&] { return reported != 0 || !GameManager::GetInstance(); }, [] { return 0.23; });
        // A skill may now be aimed from where it has no pattern.
        std::erase_if(log, [](auto& line) { return line.starts_with("NotFoundItemData_TargetRange"); });
        if (std::exchange(reported, 0) == 0) {
            AwaitTop("ZiVuriPopup_ReplayResult");
            continue;
        }
        AwaitTop("OpTypedPopup");
        Tap("OkButton");
        Given("ZiVuriScreen_Arena_Lobby");
    }
}

TEST_F(ArenaFights, OnlyTheDefendersTowerStandsAndTheWeekStrengthensBothSides) {
    SampleBattles::PrepareArena();
    Begin();
    EXPECT_EQ(All().m_lPlayers.size(), 8u);
    // Four heroes on each side make eight; the ninth is the tower, last in the list and on the
    // opponent's side.
    ASSERT_EQ(All().m_lIncludeTowerPlayers.size(), 9u);
    EXPECT_FALSE(All().m_lIncludeTowerPlayers.back()->m_bPlayerTeam);
    EXPECT_FALSE(MapManager::IsFree(All().m_lIncludeTowerPlayers.back()->m_sCurHex));
    std::pair before(result->nPlayerTotalAtk, result->nMonsterTotalAtk);

    // The first and the last player stand on different sides, so one row strengthens both teams.
    // It must be in place before Begin, after which the totals are compared with those of the
    // plain battle.
    Edit<DataStage_Arena_Week_Buff>(1).aBuffHeroIndex = {All().m_lPlayers.front()->HeroID(),
                                                         All().m_lPlayers.back()->HeroID(), 0};
    g_SelectStageInfo->nLastArenaWeekBuffIndex = 1;
    Begin();
    EXPECT_GT(result->nPlayerTotalAtk, before.first);
    EXPECT_GT(result->nMonsterTotalAtk, before.second);
}

TEST_F(ArenaFights, ALeadersCurseReachesTheOtherTeamAndATowersGiftDoesNot) {
    constexpr int CURSING_LEADER_SKILL = 150340;  // takes 10 resistance
    auto numbers = [] {
        const InstantHero &own = *All().GetHeroBySlot(true, 1)->m_sInstantHero,
                          &foe = *All().GetHeroBySlot(false, 1)->m_sInstantHero;
        return std::array{own.GetResistance(), own.GetAtk(), own.GetDef(), foe.GetResistance()};
    };
    SampleBattles::PrepareArena();
    ArenaMatchUserData& opponent = *UserData::sCurrentBattleMatchUserData;
    HeroData& leader = *opponent.mHeroDatas->GetData(opponent.sDeckList->aSlotHero[0].nSlotHSN);
    // The first battle runs without a leader skill and gives the numbers to compare with.
    leader.SkillID[3] = 0;
    Begin();
    auto expected = numbers();
    expected[0] -= 10;

    leader.SkillID[3] = CURSING_LEADER_SKILL;
    leader.Awaken = 1;
    // Raises every tower skill to level 5 along with the curse. The four numbers may still differ
    // by the 10 resistance alone, so anything a tower gave to these heroes would show.
    for (auto& skill : DataHero_Tower::Instance()->GetResEnumerator()) {
        auto upgrade = New<GuardTowerData>();
        upgrade->GuardTowerDataIndex = skill.excelData.skill_id;
        upgrade->Level = 5;
        opponent.mGuardTowerData->SetData(upgrade);
    }
    Begin();
    EXPECT_EQ(numbers(), expected);
}

TEST_F(ArenaFights, AWinLeadsThroughPointsReportAndPrizesToTheLobby) {
    // Stored before the battle under the number that the reply names, so the win has a result to
    // mark as avenged.
    auto avenged = New<ArenaResultData>();
    avenged->nRSN = AVENGED;
    UserData::sArenaResultDatas->SetData(avenged);
    SampleBattles::PrepareArena();
    UserData::sCurrentBattleMatchUserData->nArenaPoint = 20;
    int crystals = InventoryDatas::GetAmountByItemID(_tagITEMID::GEM);
    EndAs(WIN);
    EXPECT_EQ(UserData::sCurrentBattleMatchUserData->nArenaPoint, 0);
    EXPECT_EQ(UserData::sCurrentBattleMatchUserData->isAlive, 0);
    EXPECT_EQ(avenged->eRevengeStatus, _tagARENA_REVENGE_STATUS::WIN);
    // The 3 crystals are those of Judge's prize list.
    EXPECT_EQ(InventoryDatas::GetAmountByItemID(_tagITEMID::GEM), crystals + 3);

    Seconds(1.5f);
    Tap("Result/Touch");
    List points = Given("ZiVuriPopup_Arena_Point_Result");
    ASSERT_EQ(points.size(), 8u);
    // 25, -30 and 2 come straight from the reply, while 12 is the sum of both honour entries.
    EXPECT_EQ(std::tuple(points[2].As<int>(), points[3].As<int>(), points[4].As<int>(), points[7].As<int>()),
              std::tuple(25, -30, 12, 2));
    CloseTop();
    Given("ZiVuriPopup_Arena_Report");
    CloseTop();
    AwaitTop("ZiVuriPopup_GetItems");
    Seconds(3);
    Back();
    EXPECT_EQ(Given("ZiVuriScreen_Arena_Lobby").size(), 1u);
}

TEST_F(ArenaFights, ADrawBeatsTheOpponentAndALossDoesNot) {
    for (auto outcome : {DRAW, LOSE}) {
        // Prepared anew for each outcome, since the draw leaves the opponent beaten and the loss
        // must start with a living one.
        SampleBattles::PrepareArena();
        EndAs(outcome);
        EXPECT_EQ(UserData::sCurrentBattleMatchUserData->isAlive, outcome == LOSE);
        EXPECT_EQ(Text("Defeat/Word"), outcome == LOSE ? "Defeat" : "Draw");
    }
}

TEST_F(ArenaFights, ATestOfTheOwnDefenceIsNotReported) {
    SampleBattles::PrepareArena();
    // The defender is now the player's own account. The report still opens, but the lobby gets no
    // arguments and fight stays null, because Judge was never asked.
    UserData::sCurrentBattleMatchUserData->nDefenderCSN = UserData::sCharacterData->CSN;
    Begin();
    BattleEnd::EndGame(WIN, false);
    Given("ZiVuriPopup_Arena_Report");
    CloseTop();
    EXPECT_TRUE(Given("ZiVuriScreen_Arena_Lobby").empty());
    EXPECT_FALSE(fight);
}

TEST_F(ArenaFights, AWinCountsForTheMakeUpOfItsTeam) {
    HeroDatas team;
    // Three heroes, 1101 to 1103, of classes 2, 3 and 5 and all of one element.
    for (int id = 1101; int heroClass : {2, 3, 5}) {
        auto& row = Edit<DataHero_HeroBase>(id).excelData;
        row.classtype = heroClass;
        row.elenemt = 2;
        team.Datas.Set(id, New<HeroData>());
        team.GetData(id)->HeroID = id;
        id++;
    }
    BattleResultData won;
    won.aMyHeroData->aUnitDatas[0]->nHSN = won.aMyHeroData->aUnitDatas[0]->nStartHP = 1;  // and has fallen
    std::vector<int> counted;
    for (const CountedDeed& each : DeedsOfArenaWin(won, team, ArenaMatchUserData()))
        counted.push_back(static_cast<int>(each.deed.category));
    // Compared as a list, so the order of the deeds counts as well as their number.
    EXPECT_EQ(counted, (std::vector{701, 702, 3205, 3207, 3209, 3211, 3214, 3216, 3218, 3219, 3220}));
    EXPECT_EQ(DeedsOfArenaPoints(1450).size(), 4u);
}

}  // namespace
