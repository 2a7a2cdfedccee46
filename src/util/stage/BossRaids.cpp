/*
 * Grades boss raid scores and works out how many fights the player's heroes still allow today.
 * GradesOf picks an element's rows out of the grade table, and GradeOfScore walks them from the
 * top. One tuning switch decides whether a used hero is barred, and HasFought and FightsLeft both
 * go by it.
 */
#include "util/stage/BossRaids.h"

#include <limits>
#include <set>

#include "data/raid/DataRaid_RaidBoss_Config.h"
#include "data/raid/DataRaid_RaidBoss_Grade.h"
#include "engine/base/TolerantSort.h"
#include "net/Tuning.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/BossRaidData.h"
#include "state/stage/StageStore.h"

namespace BossRaids {

std::vector<Grade> GradesOf(int element) {
    std::vector<Grade> grades;
    for (auto& grade : DataRaid_RaidBoss_Grade::Instance()->GetResEnumerator())
        if (grade.excelData.raidboss_type == element) grades.push_back(&grade);
    TolerantSort(grades, [](auto& a, auto& b) {
        return a->excelData.raidboss_grade_max > b->excelData.raidboss_grade_max;
    });
    return grades;
}

Grade GradeOfScore(int element, int score) {
    // The first minimum reached is the best one, as the highest grades come first: with minimums
    // of 200, 100 and 0, a score of 150 gets the second. The maximum serves only for sorting, so a
    // score above it still gets the top grade.
    for (const Grade& grade : GradesOf(element))
        if (grade->excelData.raidboss_grade_min <= score) return grade;
    return {};
}

static bool FightsOnceADay() {
    return Tuning("c_raidboss_hero_use_overlap_disable") == 0;
}

bool HasFought(const HeroData& hero) {
    return FightsOnceADay() && UserData::dBossRaidDeckUseDatas->GetData(hero.HeroID) > 0;
}

int FightsLeft() {
    auto condition = [](int column) {
        return static_cast<int>(
            DataRaid_RaidBoss_Config::Instance()->GetResource("hero_select_condition", column));
    };
    // At least 1, because the team size is the divisor below.
    int lowestLevel = condition(0), fewest = std::max(condition(1), 1);
    std::set<int> kinds;  // a team has one of each
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas)
        if (hero->Level >= lowestLevel && !HasFought(*hero)) kinds.insert(hero->HeroID);
    int teams = static_cast<int>(kinds.size()) / fewest;
    // Eleven kinds in teams of four make 2 fights. Without the daily rule one full team can fight
    // again and again, so the result is the largest int, and adding to it would overflow.
    return FightsOnceADay() || teams < 1 ? teams : std::numeric_limits<int>::max();
}

std::string GetGradeImageName(int gradeIndex) {
    constexpr const char* FROM_SECOND[] = {"d", "c", "c", "b", "b1", "a", "a1", "s", "s", "ss"};
    // Index 2 gives "d" and 11 gives "ss"; 0, 1 and whatever lies beyond the list give "f".
    bool isListed = gradeIndex >= 2 && gradeIndex - 2 < std::ssize(FROM_SECOND);
    return std::string("bossraid_ranking_") + (isListed ? FROM_SECOND[gradeIndex - 2] : "f");
}

std::string PictureOf(const Grade& grade) {
    if (grade && !grade->excelData.raidboss_grade_image.empty()) return grade->excelData.raidboss_grade_image;
    return GetGradeImageName(grade ? grade->excelData.raidboss_grade_index : 0);
}

}  // namespace BossRaids
