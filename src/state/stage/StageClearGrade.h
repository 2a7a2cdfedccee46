#pragma once
#include <array>

#include "state/Datas.h"

/// The stars of a stage that was cleared.
struct StageClearGrade : Record {
    int nStageIndex = 0;
    int nTotalStar = 0;
    std::array<int, 3> aLastClearStar{};  // above 0: the last clear met that condition

    int GetStarCount() const { return nTotalStar; }
};

struct StageClearGrades : KeyedDatas<StageClearGrade, &StageClearGrade::nStageIndex> {
    int GetTotalStarGradeCount() const;  // of the adventure
    int GetAreaStarGradeCount(int nAreaID) const;
};
