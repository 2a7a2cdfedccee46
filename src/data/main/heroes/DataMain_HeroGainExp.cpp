/*
 * Reads what feeding a hero yields and costs from two lists per level, with one method for each
 * and the same limits in both.
 */
#include "data/main/heroes/DataMain_HeroGainExp.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_HeroGainExp, Level, Grade_0, Grade_1, Grade_2, Grade_3, Grade_4, Grade_5, Grade_6,
         Cost_Grade_0, Cost_Grade_1, Cost_Grade_2, Cost_Grade_3, Cost_Grade_4, Cost_Grade_5, Cost_Grade_6)
}

// Both patterns begin at 0, so a star grade serves as the index as it stands, without subtracting
// 1.
TABLE(DataMain_HeroGainExp)
    .Key("Level")
    .List(&groupData::listGrade, "Grade_{0-6}")
    .List(&groupData::listCostGrade, "Cost_Grade_{0-6}");

int DataMain_HeroGainExp::getHeroGainExpInfobyLevelGrade(int nLevel, int nStarGrade) {
    auto row = FindResource(nLevel);
    // Star grade 0 has a column but still gives 0 here. The checks must come before the access, as
    // 7 would lie behind the end of the list.
    return row && nStarGrade >= 1 && nStarGrade <= 6 ? row->listGrade[static_cast<size_t>(nStarGrade)] : 0;
}

int DataMain_HeroGainExp::getHeroGainExpInfobyLevelCostGrade(int nLevel, int nStarGrade) {
    auto row = FindResource(nLevel);
    return row && nStarGrade >= 1 && nStarGrade <= 6 ? row->listCostGrade[static_cast<size_t>(nStarGrade)]
                                                     : 0;
}
