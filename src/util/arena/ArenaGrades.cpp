/*
 * Finds an arena grade in the rank reward table by points and master ratio, and works out that
 * ratio from a place among the masters.
 */
#include "util/arena/ArenaGrades.h"

#include "engine/base/Numbers.h"

ArenaGrade ArenaGradeOf(int points, int masterGradeRatio) {
    return DataStage_Arena_Rank_Reward::Instance()->GetRankPoint(points, masterGradeRatio);
}

bool IsMasterGrade(const ArenaGrade& grade) {
    return grade->excelData.rank_require_master_prob_min != 0 ||
           grade->excelData.rank_require_master_prob_max != 0;
}

bool IsMasterScore(int points) {
    constexpr int FIRST_MASTER_GRADE = 401;
    auto first = DataStage_Arena_Rank_Reward::Instance()->FindResource(FIRST_MASTER_GRADE);
    return first && points >= first->excelData.rank_require_pt_min;
}

int MasterGradeRatio(int points, int ranking, int masters) {
    if (!IsMasterScore(points) || masters < 1) return 1000;
    // The place counts from 1, so place 1 of 200 gives 0 and place 51 gives 50 / 200 * 1000 = 250.
    return ToInt(static_cast<float>(ranking - 1) / static_cast<float>(masters) * 1000.0f);
}
