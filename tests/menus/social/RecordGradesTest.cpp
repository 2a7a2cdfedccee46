/*
 * Checks how a mode's record becomes a grade, a hint at the next goal and a share of the total
 * grade. The first test feeds ModeRecord values directly, the second builds them from a profile
 * through RecordOfPlayer, and the third takes the highest values the data tables allow and expects
 * MASTER. A change to either thresholds or tables can therefore break the last one.
 */
#include "data/RowOf.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth.h"
#include "data/main/heroes/DataMain_CollectionQuest.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "menus/social/records/PlayerRecords.h"
#include "menus/social/records/RecordGrades.h"
#include "state/social/OtherUserDetailData.h"
#include "tests/GameTest.h"

namespace {

using enum _tagUserInfoRecordType;
using enum _tagRECORDGRADE;

class RecordTrophies : public GameTest {};

TEST_F(RecordTrophies, GradesFollowTheirThresholds) {
    // Cases sit on both sides of a threshold. Points count from the threshold on: 99 is NORMAL and
    // 100 BRONZE. Times must be below it: 60'000 ms stays CRYSTAL while 59'999 is MASTER. A tower
    // share of 0 means no ranking, not the best one, and a time of -1 means none was kept. The
    // tower's share helps only from floor 100, and a missing area holds a dungeon at NORMAL.
    const struct {
        ModeRecord record;
        _tagRECORDGRADE grade;
        const char* next;
    } cases[] = {
        {{GUILD_DUNGEON, 99}, NORMAL, ": 100"},
        {{GUILD_DUNGEON, 100}, BRONZE, ": 200"},
        {{GUILD_DUNGEON, 650}, MASTER, ""},
        {{BOSSRAID_DUNGEON, 24'999'999}, GOLD, ": 25,000,000"},
        {{ARENA, 1199, 1000}, NORMAL, "reached"},
        {{ARENA, 1200, 1000}, BRONZE, "reached"},
        {{ARENA, 1500, 1000}, SILVER, "reached"},
        {{TOWER, 99, 0, 0.1f}, BRONZE, ": 100"},
        {{TOWER, 100, 0, 0}, SILVER, "top 30%"},
        {{TOWER, 100, 0, 10}, CRYSTAL, "top 1%"},
        {{TOWER, 100, 0, 0.1f}, MASTER, ""},
        {{RUNE_DUNGEON, 12, 0, 0, 1, 2}, NORMAL, "7"},  // an area is missing
        {{RUNE_DUNGEON, 12, 0, 0, -1, 3}, GOLD, "2:00"},
        {{RUNE_DUNGEON, 11, 0, 0, 1, 3}, SILVER, "12"},
        {{AWAKEN_DUNGEON, 12, 0, 0, 60'000, 6}, CRYSTAL, "1:00"},
        {{AWAKEN_DUNGEON, 12, 0, 0, 59'999, 6}, MASTER, ""},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        EXPECT_EQ(RecordGrades::GradeOf(one.record), one.grade);
        std::string next = RecordGrades::GetTrophyFlagTipText(one.record);
        // An empty `next` is found in any text, so the following check is what proves that MASTER,
        // and no other grade, has no further goal.
        EXPECT_NE(next.find(one.next), std::string::npos) << next;
        EXPECT_EQ(next.empty(), one.grade == MASTER);
    }
    EXPECT_FLOAT_EQ(RecordGrades::GaugeShare({LABYRINTH, 25}), 0.5f);
    // Nine golds make exactly GOLD, and one point less falls to SILVER: the total is never rounded
    // up.
    int gold = 9 * RecordGrades::TrophyScore(GOLD);
    EXPECT_EQ(RecordGrades::TotalGrade(gold, 9), GOLD);
    EXPECT_EQ(RecordGrades::TotalGrade(gold - 1, 9), SILVER);
}

TEST_F(RecordTrophies, AProfileGivesItsBest) {
    OtherUserDetailData profile;
    profile.sArenaData->nBestArenaPoint = 1100;
    profile.sArenaData->nPrevArenaPoint = 1300;
    profile.sLabyrinthData->nBestSeasonScore = 120'009;
    profile.sTowerStageData->nTowerNormalFloor = 100;
    profile.sTowerStageData->nTowerHardBestRanking = 1;
    profile.sTowerStageData->nTowerHardBestRankingCount = 1000;
    // The previous season's 1300 beats the 1100 stored as best, so the higher of the two counts.
    EXPECT_EQ(RecordOfPlayer(profile, ARENA).total.value, 1300);
    // Of the score 120'009 only the leading 12 is the record.
    EXPECT_EQ(RecordOfPlayer(profile, LABYRINTH).total.value, 12);
    // Rank 1 of 1000 gives the top 0.1%.
    EXPECT_EQ(RecordGrades::GoalText(RecordOfPlayer(profile, TOWER).total),
              "Floors climbed: 100. Tower of Dread: top 0.1%");
    EXPECT_EQ(RecordGrades::GoalText(RecordOfPlayer(profile, RUNE_DUNGEON).total), "No record yet");
}

/// A record as good as the tables let it be.
TEST_F(RecordTrophies, TheBestOneOfEveryModeCanBeEarned) {
    constexpr int STEPS_OF_COLLECTION = 6, TOP_POINTS = 10'000, TOP_RATIO = 1;
    std::map<_tagUserInfoRecordType, int> most{
        {COLLECTION, DataMain_CollectionQuest::Instance()->GetCount() * STEPS_OF_COLLECTION},
        {LABYRINTH, DataLabyrinth_Labyrinth::Instance()->GetCount()}};
    // Adds up the stages of all areas; a map entry that doesn't exist yet starts at 0.
    for (auto* area : AreaRowsOfRecord(ELEMENT_TOWER)) most[ELEMENT_TOWER] += area->start_stage_vol;
    for (auto* area : AreaRowsOfRecord(GUILD_DUNGEON))
        most[GUILD_DUNGEON] += RowOf<DataStage_StageBase>(area->start_stage)->excelData.roundgroup_vol;
    for (auto& [mode, value] : most)
        EXPECT_EQ(RecordGrades::GradeOf({mode, value}), MASTER) << static_cast<int>(mode) << ": " << value;
    EXPECT_EQ(RecordGrades::GetArenaRecordGrade(TOP_POINTS, TOP_RATIO), MASTER);

    for (auto mode : {RUNE_DUNGEON, AWAKEN_DUNGEON})
        for (auto* area : AreaRowsOfRecord(mode)) {
            // The area's last stage: a start of 101 with 10 stages gives 110.
            auto& last = RowOf<DataStage_StageBase>(area->start_stage + area->start_stage_vol - 1)->excelData;
            // One millisecond in the last stage, with every area done, is the best record
            // possible.
            ModeRecord quick{mode, last.stage, 0, 0, 1, AreasOfRecord(mode).count};
            EXPECT_EQ(RecordGrades::GradeOf(quick), MASTER) << area->area_index;
            // If the last stage kept no time, this grade could not be reached in play.
            EXPECT_EQ(last.time_record_on_off, 1) << area->area_index;
        }
}

}  // namespace
