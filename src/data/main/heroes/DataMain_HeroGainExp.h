#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_HeroGainExp : stResDataClone {
    int Level = 0, Grade_0 = 0, Grade_1 = 0, Grade_2 = 0, Grade_3 = 0, Grade_4 = 0, Grade_5 = 0, Grade_6 = 0,
        Cost_Grade_0 = 0, Cost_Grade_1 = 0, Cost_Grade_2 = 0, Cost_Grade_3 = 0, Cost_Grade_4 = 0,
        Cost_Grade_5 = 0, Cost_Grade_6 = 0;
};

}  // namespace StructResource

/// What a hero gives when it is fed to another, and the silver that this costs.
class DataMain_HeroGainExp
    : public ItemData__BaseRes<StructResource::stResData_HeroGainExp, DataMain_HeroGainExp, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listGrade, listCostGrade;  // by star grade, from 0 to 6
    };

    // 0 when there is no such level, or no star grade from 1 to 6.
    int getHeroGainExpInfobyLevelGrade(int nLevel, int nStarGrade);      // experience
    int getHeroGainExpInfobyLevelCostGrade(int nLevel, int nStarGrade);  // silver
};
