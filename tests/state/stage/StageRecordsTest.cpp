/*
 * Pins down how battle reports and stage records are counted, merged and written to packets. The
 * battle tests fill one report through Add and then compare packet fields, sums or log text with
 * exact values. The stage tests decode records from hand-made fields or set them directly. Where
 * areas, stages or floors matter, Table puts small tables in place first, because the lookups
 * depend on them.
 */
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildRaidResultData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/BestPlayTimeData.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/StageClearAreaProgressData.h"
#include "state/stage/StageClearGrade.h"
#include "state/stage/TowerStageClearDeckUserData.h"
#include "state/stage/TowerStageData.h"
#include "tests/state/PlayerTest.h"

namespace {

class BattleReports : public PlayerTest {
protected:
    using enum _tagBattleReportType;
    static constexpr int OWN = BattleReportData::PLAYER_TEAM_NUM, ENEMY = BattleReportData::ENEMY_TEAM_NUM;

    // Values of one type add up under a serial (5 and then -2 make 3), while the hero ID is
    // overwritten by each call.
    void Add(int serial, int heroID, _tagBattleReportType type, int value) {
        battle.AddBattleReportData(serial, type, value);
        battle.GetHeroReportData(serial)->m_nHeroID = heroID;
    }
    BattleReportData battle;
};

TEST_F(BattleReports, OnlyAReplayCarriesTheEnemies) {
    Add(OWN + 1, 0, Attack_Dot, 5);
    Add(OWN + 1, 0, Attack_Dot, -2);
    Add(ENEMY + 2, 0, Heal_Normal, 9);
    // The plain encoding leaves the enemy out: one hero, his serial, one counter, then type 12
    // with 5 - 2 = 3.
    EXPECT_EQ(Fields(battle), Fields(1, OWN + 1, 1, 12, 3));

    OutPacket all(0);
    battle.EncodeData2(all);
    Bytes both = Fields(2, OWN + 1, 1, 12, 3, ENEMY + 2, 1, 20, 9);
    EXPECT_TRUE(std::ranges::equal(all.GetOutputSegment(), both));

    // The count promises 0x7FFFFFFF heroes but the packet holds one, so decoding must end with an
    // exception.
    InPacket endless(Fields(0x7FFFFFFF, OWN + 1, 0));
    EXPECT_ANY_THROW(battle.DecodeData(endless));
}

TEST_F(BattleReports, EnemiesOfOneNameBecomeOneUnderTheLastSerial) {
    Table("DataHero_HeroBase",
          R"([{"id": 1, "name": "Wolf"}, {"id": 2, "name": "Wolf"}, {"id": 3, "name": "Bat"}])");
    Add(OWN + 100, 1, Attack_Normal, 1);
    Add(ENEMY + 101, 1, Attack_Normal, 10);
    Add(ENEMY + 102, 2, Attack_Critical, 20);
    Add(ENEMY + 103, 3, Attack_Normal, 40);
    battle.AddEffectReportData(ENEMY + 101, false, "stun", 1);
    battle.AddEffectReportData(ENEMY + 102, false, "stun", 2);
    // Wolves 101 and 102 become one under 102, with the first one's hero ID, attack 10 + 20 = 30
    // and stun 1 + 2 = 3. The bat and the own wolf stay apart, and the second round shows that
    // merging again changes nothing.
    for (int again = 0; again < 2; ++again) {
        battle.MergeEnemyTeamByName();
        ASSERT_EQ(battle.m_heroReportDatas.Count(), 3);
        auto wolves = battle.GetHeroReportData(ENEMY + 102);
        EXPECT_EQ(std::tuple(wolves->m_nHeroID, wolves->TotalAttack(), wolves->GetEffectReport(Debuff)),
                  std::tuple(1, 30, 3));
        EXPECT_EQ(battle.GetHeroReportData(OWN + 100)->TotalAttack(), 1);
    }
}

TEST_F(BattleReports, DummiesSumUpTheEnemiesThatHurtTheBoss) {
    Add(ENEMY + 1, 5001, Attack_Normal_RaidBoss, 100);
    Add(ENEMY + 2, 5001, Attack_Normal, 7);
    Add(ENEMY + 3, 5001, Attack_Dot_RaidBoss, 11);
    auto shown = battle.GetHeroReportDatas(false, false, true);
    ASSERT_EQ(shown.Count(), 1);
    // The key is 30,000,000 plus hero ID 5001. The dummy sums 100 + 11 and leaves out the 7, which
    // is not damage to the boss.
    auto dummy = shown[30'005'001];
    EXPECT_EQ(std::tuple(dummy->m_nHRSN, dummy->TotalAttack_RaidBoss(), dummy->TotalAttack()),
              std::tuple(30'005'001, 111, 0));
    EXPECT_EQ(battle.GetHeroReportData(ENEMY + 1)->m_nHRSN, ENEMY + 1);
}

TEST_F(BattleReports, GuildRaidScoresRoundAsSingleFloatsDo) {
    // The ratio is a percentage and the fraction is cut off: 1001 at 150 makes 1501.5, so 1501.
    // 50000 at 80 gives 39999, where exact arithmetic would give 40000.
    for (auto [ratio, damage, score] : {std::array{150, 1001, 1501}, {80, 50000, 39999}, {120, 999, 1198}}) {
        BattleReportData::RaidBoss boss;
        boss.excelData.score_ratio = ratio;
        battle = {};
        Add(OWN + 1, 1, Attack_Normal_RaidBoss, damage);
        EXPECT_EQ(battle.GetGuildBossRaidTotalScore(boss), score);
    }
}

TEST_F(BattleReports, ARaidResultListsOwnHeroesAndCountsEverybody) {
    UserData::sCharacterData->CSN = 5;
    EndGameHeroUnitDatas units;
    size_t slot = 0;
    for (int serial : {101, 205, 999}) units.aUnitDatas[slot++]->nHSN = serial;
    for (int serial : {101, 205}) {
        auto hero = UserData::dHeroDatas->Datas[serial] = New<HeroData>();
        hero->HSN = serial;
        hero->HeroID = serial + 1000;
    }
    Add(OWN + 101, 1101, Attack_Critical_RaidBoss, 50);
    Add(ENEMY + 1, 1205, Attack_Normal_RaidBoss, 3);
    // The total 53 includes the enemy's 3, but those are not credited to the own hero 1205, who is
    // listed with 0. Unit 999 has no hero data and is missing from both texts.
    EXPECT_EQ(Fields(battle.GetBossRaidResultData(units, 2, 800)),
              Fields(0, 0, 5, 2, 53, "1101|50~1205|0~", 800, "101~205~"));
}

TEST_F(BattleReports, TheLogHasALineForEachCounter) {
    Add(OWN + 1, 0, Heal_Dot, 4);
    battle.AddEffectReportData(OWN + 1, true, "haste", 2);
    Add(ENEMY + 2, 0, Heal_Dot, 6);
    EXPECT_EQ(battle.GetHeroReportData(OWN + 1)->GetEffectReport(1),
              "\t[Hero Report Serial] : 10000001 \n\thaste : 2\n\ttotalBuffCount : 2\n");
    EXPECT_NE(battle.GetReport_Heal(0).find("\tHeal_Dot : 4\n"), std::string::npos);
    EXPECT_EQ(battle.GetReport_Heal(0).find("Heal_Dot : 6"), std::string::npos);
}

using StageRecords = PlayerTest;

TEST_F(StageRecords, AResultIsAlways152Numbers) {
    BattleResultData result;
    result.nAreaIndex = result.nPrevUserExp = result.sPlayerGuildTower1->nUnitLevel = 9;
    // 608 bytes are 152 numbers of four bytes, all zero although three fields were set to 9.
    EXPECT_EQ(Fields(result), Bytes(608));
}

TEST_F(StageRecords, ScoresAndDecksTravelAsTexts) {
    auto row = Decoded<BossRaidRankingData>(Fields(1, 2, 3, "Ann", 4, 5, "Oak", 6, 7, "7|50~9|3~", "12~34~"));
    EXPECT_EQ(std::tuple(row->heroScores[9], row->lDeckList), std::tuple(3, std::vector{12, 34}));

    InPacket packet(Fields(1, 2, 3, 4, 5, "Ann", 6, 7, 8, "5|10~5|20~x|3~7|8|9~~6|1", 9, "1~", 1));
    GuildRaidResultData result;
    result.DecodeData(packet);
    // The second score for hero 5 is ignored, and so are the entry whose key is no number, the one
    // with three parts and the empty one. The last entry counts even without its closing "~".
    EXPECT_EQ(Fields(result), Fields(1, 2, 3, 4, 5, "Ann", 6, 7, 8, "5|10~6|1~", 9, "1~", 1));
}

TEST_F(StageRecords, OnlyAQuickerTimeCounts) {
    BestPlayTimeDatas times;
    for (auto [time, best] : {std::pair{90, 90}, {95, 90}, {80, 80}}) {
        times.SetData(Decoded<BestPlayTimeData>(Fields(1, time)));
        EXPECT_EQ(times.GetData(1)->nBestPlayTime, best);
    }
}

TEST_F(StageRecords, TheAdventureHasALineForEachDifficultyAndOtherModesForEachArea) {
    Table("DataStage_AreaBase",
          R"([{"area_index": 499, "mode": 1}, {"area_index": 500, "mode": 2, "start_stage": 21,
                                     "area_group": 8}])");
    Table("DataStage_StageBase", R"([{"Index": 11, "area": 499, "difficulty": 3},
        {"Index": 21, "area": 500, "stage": 1, "next_stage": 22}, {"Index": 22, "area": 500, "stage": 2}])");
    StageClearGrades grades;
    StageClearAreaProgressDatas progress;
    auto clear = [&](int stage) {
        grades.SetData(Decoded<StageClearGrade>(Fields(stage, 3, 1, 1, 1)));
        progress.SetData(grades.GetData(stage));
    };
    clear(11);
    clear(77);  // there is no such stage
    // Stage 11 is filed under its difficulty 3, not under its area 499.
    EXPECT_EQ(Fields(progress), Fields(1, 3, 3, 11, 0));
    EXPECT_EQ(std::tuple(progress.FindNextStageIndex(500), progress.FindNextStageIndex(3)),
              std::tuple(21, 0));
    clear(21);
    EXPECT_EQ(std::tuple(progress.FindNextStageIndex(500), progress.CheckClearStage(500, 22)),
              std::tuple(22, false));
    clear(22);
    // Clearing 21 once more must not take the progress back from 22.
    clear(21);
    EXPECT_EQ(std::tuple(progress.FindNextStageIndex(500), progress.CheckClearStage(500, 22)),
              std::tuple(22, true));
    EXPECT_EQ(std::tuple(grades.GetTotalStarGradeCount(), grades.GetAreaStarGradeCount(500)),
              std::tuple(3, 6));

    SpecialDungeonTicketDatas tickets;
    tickets.GetDataByStageIndex(77)->nEnterCount = 1;
    tickets.GetDataByStageIndex(21)->nEnterCount = 2;
    // Stage 21 belongs to area group 8, whose count 2 is sent. The entry for stage 77 can be
    // written to but is not sent.
    EXPECT_EQ(Fields(tickets), Fields(1, 8, 8, 0, 2));
}

TEST_F(StageRecords, ATowerShowsTheNumbersOfItsNextTenthFloor) {
    Table("DataStage_AreaBase", R"([{"area_index": 50001, "start_stage": 1000}, {"area_index": 50004}])");
    Table("DataStage_Tower_Floor",
          R"([{"index": 1010, "month_01": 1, "month_12": 2}, {"index": 1020, "month_01": 3},
                                       {"index": 1100, "month_01": 4}])");
    // Floor 9 looks at row 1000 + 10, floor 10 already at 1000 + 20. Months count from 0, so 11
    // reads month_12. A floor without a row (50 needs 1060) or a month outside 0 to 11 gives 0.
    for (auto [floor, month, stage] :
         {std::array{0, 0, 1}, {9, 11, 2}, {10, 0, 3}, {95, 0, 4}, {50, 0, 0}, {0, 12, 0}, {0, -1, 0}}) {
        TowerStageData tower;
        tower.nTowerNormalFloor = floor;
        tower.nTowerCurrentMonth = month;
        EXPECT_EQ(tower.FindNextStatStageIndex(50001), stage) << floor << " " << month;
        EXPECT_EQ(tower.FindNextStatStageIndex(50004), 0);
    }
}

}  // namespace
