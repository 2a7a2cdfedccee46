/*
 * Splits the columns of each level into pairs by star grade, and uses the totals among them to
 * turn experience into a hero level.
 */
#include "data/main/heroes/DataMain_HeroExp.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_HeroExp, Level, Grade_0_need, Grade_0, Grade_1_need, Grade_1, Grade_2_need, Grade_2,
         Grade_3_need, Grade_3, Grade_4_need, Grade_4, Grade_5_need, Grade_5, Grade_6_need, Grade_6)
}

TABLE(DataMain_HeroExp).Key("Level");

void DataMain_HeroExp::groupData::Init_Editor_LoadRow() {
    const Row& row = excelData;
    // The place in the list is the star grade, so all seven pairs must stay in order from 0 to 6.
    listGrade = {{row.Grade_0_need, row.Grade_0}, {row.Grade_1_need, row.Grade_1},
                 {row.Grade_2_need, row.Grade_2}, {row.Grade_3_need, row.Grade_3},
                 {row.Grade_4_need, row.Grade_4}, {row.Grade_5_need, row.Grade_5},
                 {row.Grade_6_need, row.Grade_6}};
}

int DataMain_HeroExp::GetHeroLevelByExp(int nStarGrade, int nExp) {
    if (nStarGrade < 0 || nStarGrade > 6) return 0;
    int highest = GetCount();
    for (int level = 1; level <= highest; ++level) {
        auto row = FindResource(level);
        // With totals of 100 for level 2 and 250 for level 3, 249 gives level 2 and 250 goes on.
        // Less than the total of level 1 gives 0.
        if (row && nExp < row->listGrade[static_cast<size_t>(nStarGrade)].nExp) return level - 1;
    }
    return highest;
}
