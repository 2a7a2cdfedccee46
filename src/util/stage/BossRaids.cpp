#include "util/stage/BossRaids.h"

#include "data/raid/DataRaid_RaidBoss_Grade.h"
#include "engine/base/TolerantSort.h"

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
    for (const Grade& grade : GradesOf(element))
        if (grade->excelData.raidboss_grade_min <= score) return grade;
    return {};
}

std::string GetGradeImageName(int gradeIndex) {
    constexpr const char* FROM_SECOND[] = {"d", "c", "c", "b", "b1", "a", "a1", "s", "s", "ss"};
    bool isListed = gradeIndex >= 2 && gradeIndex - 2 < std::ssize(FROM_SECOND);
    return std::string("bossraid_ranking_") + (isListed ? FROM_SECOND[gradeIndex - 2] : "f");
}

std::string PictureOf(const Grade& grade) {
    if (grade && !grade->excelData.raidboss_grade_image.empty()) return grade->excelData.raidboss_grade_image;
    return GetGradeImageName(grade ? grade->excelData.raidboss_grade_index : 0);
}

}  // namespace BossRaids
