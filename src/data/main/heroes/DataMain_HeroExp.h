#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_HeroExp : stResDataClone {
    int Level = 0, Grade_0_need = 0, Grade_0 = 0, Grade_1_need = 0, Grade_1 = 0, Grade_2_need = 0,
        Grade_2 = 0, Grade_3_need = 0, Grade_3 = 0, Grade_4_need = 0, Grade_4 = 0, Grade_5_need = 0,
        Grade_5 = 0, Grade_6_need = 0, Grade_6 = 0;
};

}  // namespace StructResource

/// The experience that heroes need, by level and star grade.
class DataMain_HeroExp : public ItemData__BaseRes<StructResource::stResData_HeroExp, DataMain_HeroExp, int> {
public:
    struct stHeroExpData {
        int nNeedExp = 0;  // from this level to the next
        int nExp = 0;      // in all, to reach this level
    };
    struct groupData : TableRowOf<Row> {
        std::vector<stHeroExpData> listGrade;  // by star grade, from 0 to 6

        void Init_Editor_LoadRow() override;
    };

    int GetHeroLevelByExp(int nStarGrade, int nExp);  // 0 for a star grade that does not exist
};
