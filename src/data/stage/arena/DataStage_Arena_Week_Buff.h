#pragma once
#include "data/SystemEffect.h"
#include "data/Table.h"

namespace StructResource {

struct stResData_Arena_Week_Buff : stResDataClone {
    std::string readRegion;
    int week = 0, buff_hero01_index = 0, buff_hero02_index = 0, buff_hero03_index = 0;
    std::string buff_system_efx01;
    int buff_system_efx_value01 = 0;
    std::string buff_system_efx02;
    int buff_system_efx_value02 = 0;
};

}  // namespace StructResource

/// The heroes who fight better in the arena this week. The weeks come round again after the last.
class DataStage_Arena_Week_Buff
    : public ItemData__BaseRes<StructResource::stResData_Arena_Week_Buff, DataStage_Arena_Week_Buff, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<Ptr<stSystemEffect>> lSystemEffectValue;  // always two
        std::vector<int> aBuffHeroIndex;                      // always three
        std::string sHeroBuffDesc;                            // a line for each effect

        void Init_Editor_LoadRow() override;
    };

    int GetReourceCount() { return GetCount(); }
};
