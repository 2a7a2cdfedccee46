/*
 * Turns a ModeRecord into a trophy grade, a share of the gauge and the texts for what is reached
 * and what comes next. Modes in LADDERS are graded by one value against five thresholds; the
 * arena, the tower and the two dungeon modes have rules of their own, chosen in GradeOf. The gauge
 * and the texts start from the same grade and tables, so a changed threshold reaches them too.
 * Grades are used as numbers throughout, which relies on the enum running from NORMAL at 0 to
 * MASTER at 5.
 */
#include "menus/social/records/RecordGrades.h"

#include "data/ResManagerMessage.h"
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"
#include "engine/base/Format.h"
#include "framework/values/TextHelpers.h"
#include "menus/social/records/PlayerRecords.h"
#include "net/Tuning.h"

namespace RecordGrades {

using ResManagerMessage::GetMsg;
using Type = _tagUserInfoRecordType;
using enum _tagRECORDGRADE;

namespace {

constexpr int GRADES = 5;  // above NORMAL
constexpr int NOTHING_YET = 25267, ARENA_RANK = 25233, TOWER_FLOORS = 25237, TOWER_FLOORS_AND_TOP = 25238;
constexpr int DUNGEON_STAGE = 25240, DUNGEON_STAGE_IN_TIME = 25241;
constexpr int TOWER_STEPS[] = {50, 100};      // floors for BRONZE and SILVER
constexpr int DUNGEON_STEPS[] = {7, 10, 12};  // stages for BRONZE to GOLD

// A threshold at index i earns grade i + 1. The values must rise strictly, because GaugeShare
// divides by the distance between neighbours.
constexpr struct Ladder {
    Type type;
    int text;  // takes a value
    int thresholds[GRADES];
} LADDERS[] = {
    {Type::COLLECTION, 25232, {100, 200, 300, 400, 500}},
    {Type::GUILD_DUNGEON, 25234, {100, 200, 300, 450, 650}},
    {Type::BOSSRAID_DUNGEON, 25235, {1'000'000, 2'500'000, 5'000'000, 25'000'000, 100'000'000}},
    {Type::LABYRINTH, 25236, {10, 20, 30, 45, 60}},
    {Type::ELEMENT_TOWER, 25239, {100, 250, 500, 1000, 1500}},
};

// Null means that the mode is not graded by a ladder, which callers use to choose between the
// rules.
const Ladder* LadderOf(Type type) {
    auto ladder = std::ranges::find(LADDERS, type, &Ladder::type);
    return ladder == std::end(LADDERS) ? nullptr : ladder;
}

// Counts the thresholds that are met, and with rising thresholds that count is the grade: 250
// against 100, 200, 300, 400, 500 meets two and gives SILVER. An empty span gives NORMAL.
_tagRECORDGRADE Reached(std::span<const int> thresholds, int value) {
    return static_cast<_tagRECORDGRADE>(
        std::ranges::count_if(thresholds, [=](int least) { return value >= least; }));
}

int TopPercentageFor(_tagRECORDGRADE grade) {
    return Tuning(grade == MASTER    ? "c_user_info_record_tower_master"
                  : grade == CRYSTAL ? "c_user_info_record_tower_crystal"
                                     : "c_user_info_record_tower_gold");
}

// Limits are in milliseconds, as they are compared with slowestTime. A grade other than MASTER
// gets the limit for CRYSTAL, so callers ask for these two only.
int TimeLimitFor(Type type, _tagRECORDGRADE grade) {
    if (type == Type::RUNE_DUNGEON)
        return Tuning(grade == MASTER ? "c_user_info_record_rune_master" : "c_user_info_record_rune_crystal");
    return Tuning(grade == MASTER ? "c_user_info_record_awaken_master" : "c_user_info_record_awaken_crystal");
}

_tagRECORDGRADE TowerGrade(const ModeRecord& record) {
    auto byFloors = Reached(TOWER_STEPS, record.value);
    // Below 100 floors the rank in the hard tower does not matter: 60 floors stay BRONZE however
    // high the player is ranked. Without a rank, 100 floors or more stay SILVER.
    if (byFloors < SILVER || record.topPercentage <= 0) return byFloors;
    // The strictest grade is tried first, so the first limit that is met is the best grade. A
    // percentage equal to the limit still earns it.
    for (auto grade : {MASTER, CRYSTAL, GOLD})
        if (record.topPercentage <= static_cast<float>(TopPercentageFor(grade))) return grade;
    return SILVER;
}

/// Every area of the mode has to meet it.
_tagRECORDGRADE DungeonGrade(const ModeRecord& record) {
    // One area not reached is enough for NORMAL, whatever was done in the others.
    if (record.areasReached != AreasOfRecord(record.type).count) return NORMAL;
    auto byStage = Reached(DUNGEON_STEPS, record.value);
    // Times count only from stage 12 on. A missing time is -1 and leaves the grade at GOLD.
    if (byStage < GOLD || record.slowestTime < 1) return byStage;
    for (auto grade : {MASTER, CRYSTAL})
        if (record.slowestTime < TimeLimitFor(record.type, grade)) return grade;
    return GOLD;
}

// Splits the time into minutes and whole seconds: 125'900 becomes 2 and 5, and the rest is
// dropped.
std::string StageInTime(int stage, int milliseconds) {
    return GetMsg(DUNGEON_STAGE_IN_TIME, {stage, milliseconds / 60'000, milliseconds % 60'000 / 1000});
}

}  // namespace

// The span points into LADDERS, which lives as long as the program, so callers may keep it.
std::span<const int> Thresholds(Type type) {
    const Ladder* ladder = LadderOf(type);
    return ladder ? ladder->thresholds : std::span<const int>();
}

// STATS has no ladder, so it reaches the last line with no thresholds and is NORMAL.
_tagRECORDGRADE GradeOf(const ModeRecord& record) {
    if (record.type == Type::ARENA) return GetArenaRecordGrade(record.value, record.masterRatio);
    if (record.type == Type::TOWER) return TowerGrade(record);
    if (record.type == Type::RUNE_DUNGEON || record.type == Type::AWAKEN_DUNGEON) return DungeonGrade(record);
    return Reached(Thresholds(record.type), record.value);
}

_tagRECORDGRADE GetArenaRecordGrade(int point, int masterRatio) {
    constexpr int POINTS[] = {1200, 1500};         // for BRONZE and SILVER
    constexpr int BEST_RANKS[] = {501, 502, 503};  // for GOLD to MASTER
    auto rank = DataStage_Arena_Rank_Reward::Instance()->GetRankPoint(point, masterRatio);
    if (!rank) return NORMAL;
    auto byPoints = Reached(POINTS, point);
    // From 1500 points on the rank row decides: index 502 meets two of BEST_RANKS, and SILVER plus
    // two is CRYSTAL.
    if (byPoints < SILVER) return byPoints;
    return static_cast<_tagRECORDGRADE>(static_cast<int>(SILVER) +
                                        static_cast<int>(Reached(BEST_RANKS, rank->excelData.rank_index)));
}

int TrophyScore(_tagRECORDGRADE grade) {
    constexpr const char* KEYS[] = {"c_user_info_trophy_score_rank1", "c_user_info_trophy_score_rank2",
                                    "c_user_info_trophy_score_rank3", "c_user_info_trophy_score_rank4",
                                    "c_user_info_trophy_score_rank5"};
    // KEYS starts at BRONZE, hence the shift by one, and NORMAL has to be answered before the
    // lookup.
    return grade == NORMAL ? 0 : Tuning(KEYS[static_cast<int>(grade) - 1]);
}

// Compares the sum with what the same grade in each mode would give, so a high trophy can make up
// for a low one. If SILVER were worth 20, nine modes would need 180.
_tagRECORDGRADE TotalGrade(int totalScore, int modes) {
    for (auto grade : {MASTER, CRYSTAL, GOLD, SILVER, BRONZE})
        if (totalScore >= modes * TrophyScore(grade)) return grade;
    return NORMAL;
}

std::string TrophySprite(_tagRECORDGRADE grade) {
    return Format("trophy_tier{0}", static_cast<int>(grade));
}

float GaugeShare(const ModeRecord& record) {
    int grade = static_cast<int>(GradeOf(record));
    auto thresholds = Thresholds(record.type);
    // Modes without a ladder move in whole fifths. A MASTER is answered here too, since no
    // threshold follows the last.
    if (thresholds.empty() || grade == GRADES) return static_cast<float>(grade) / GRADES;
    int from = grade == 0 ? 0 : thresholds[grade - 1];
    // The way is the part covered between two thresholds: a collection value of 250 lies halfway
    // from 200 to 300, so the share is (2 + 0.5) / 5 = 0.5.
    float way =
        static_cast<float>(std::max(record.value, 0) - from) / static_cast<float>(thresholds[grade] - from);
    return (static_cast<float>(grade) + way) / GRADES;
}

std::string GoalText(const ModeRecord& record) {
    if (const Ladder* ladder = LadderOf(record.type))
        return record.value == 0 ? GetMsg(NOTHING_YET)
                                 : GetMsg(ladder->text, {UtilFunction::GetNumberComma(record.value)});
    if (record.type == Type::ARENA) {
        auto rank = DataStage_Arena_Rank_Reward::Instance()->GetRankPoint(record.value, record.masterRatio);
        return rank ? GetMsg(ARENA_RANK, {rank->excelData.rank_text}) : GetMsg(NOTHING_YET);
    }
    if (record.type == Type::TOWER) {
        if (GradeOf(record) >= GOLD)
            return GetMsg(TOWER_FLOORS_AND_TOP, {record.value, record.topPercentage});
        return record.value > 0 ? GetMsg(TOWER_FLOORS, {record.value}) : GetMsg(NOTHING_YET);
    }
    if (record.areasReached == 0) return GetMsg(NOTHING_YET);
    // The time is added only when the lowest stage is at least 12 and no time is missing.
    bool countsTime = Reached(DUNGEON_STEPS, record.value) == GOLD && record.slowestTime >= 0;
    return countsTime ? StageInTime(record.value, record.slowestTime) : GetMsg(DUNGEON_STAGE, {record.value});
}

std::string GetTrophyFlagTipText(const ModeRecord& record) {
    constexpr int ARENA_RANKS[GRADES] = {20838, 20841, 20844, 20845, 20846};
    int step = static_cast<int>(GradeOf(record));
    // Leaving here for a MASTER also keeps the indexes below within their arrays.
    if (step == GRADES || record.type == Type::STATS) return {};
    auto next = static_cast<_tagRECORDGRADE>(step + 1);
    // Since the tables start at BRONZE, the current grade is also the index of the next goal: at
    // SILVER (2) a collection reads thresholds[2], which is 300.
    if (const Ladder* ladder = LadderOf(record.type))
        return GetMsg(ladder->text, {UtilFunction::GetNumberComma(ladder->thresholds[step])});
    if (record.type == Type::ARENA) return GetMsg(ARENA_RANK, {GetMsg(ARENA_RANKS[step])});
    if (record.type == Type::TOWER)
        return next <= SILVER ? GetMsg(TOWER_FLOORS, {TOWER_STEPS[step]})
                              : GetMsg(TOWER_FLOORS_AND_TOP, {TOWER_STEPS[1], TopPercentageFor(next)});
    return next <= GOLD ? GetMsg(DUNGEON_STAGE, {DUNGEON_STEPS[step]})
                        : StageInTime(DUNGEON_STEPS[2], TimeLimitFor(record.type, next));
}

}  // namespace RecordGrades
