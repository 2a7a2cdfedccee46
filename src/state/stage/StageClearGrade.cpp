/*
 * Adds up stars over a range of areas, going through all grades and looking up each stage at every
 * call, as no sum is kept.
 */
#include "state/stage/StageClearGrade.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "engine/base/Describe.h"

DESCRIBE(StageClearGrade, nStageIndex, nTotalStar, aLastClearStar)
DESCRIBE(StageClearGrades, Datas)

static int StarsOfAreas(const StageClearGrades& grades, int firstArea, int lastArea) {
    int stars = 0;
    for (auto& [key, grade] : grades.Datas) {
        auto stage = FindRowOf<DataStage_StageBase>(grade->nStageIndex);
        // Both ends count, so one area is asked for as a range from itself to itself. Grades whose
        // stage has no row are left out.
        if (stage && stage->excelData.area >= firstArea && stage->excelData.area <= lastArea)
            stars += grade->nTotalStar;
    }
    return stars;
}

int StageClearGrades::GetTotalStarGradeCount() const {
    constexpr int LAST_ADVENTURE_AREA = 499;
    return StarsOfAreas(*this, 0, LAST_ADVENTURE_AREA);
}
int StageClearGrades::GetAreaStarGradeCount(int nAreaID) const {
    return StarsOfAreas(*this, nAreaID, nAreaID);
}
