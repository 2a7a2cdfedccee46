/*
 * Describes what a costume option adds: one system effect and its value at each costume level. The
 * values stand in numbered columns, and groupData offers them as a list, so code can pick one by
 * level without naming a column.
 */
#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Costume_Option : stResDataClone {
    int option_index = 0;
    // A string key of DataMain_SystemEffect, unlike the option's own integer key.
    std::string costume_option_system_efx;
    int costume_option_lv0 = 0, costume_option_lv1 = 0, costume_option_lv2 = 0, costume_option_lv3 = 0,
        costume_option_lv4 = 0, costume_option_lv5 = 0, costume_option_lv6 = 0, costume_option_lv7 = 0,
        costume_option_lv8 = 0, costume_option_lv9 = 0, costume_option_lv10 = 0, costume_option_lv11 = 0,
        costume_option_lv12 = 0, costume_option_lv13 = 0, costume_option_lv14 = 0, costume_option_lv15 = 0,
        costume_option_lv16 = 0, costume_option_lv17 = 0, costume_option_lv18 = 0, costume_option_lv19 = 0,
        costume_option_lv20 = 0;
};

}  // namespace StructResource

/// What costumes add to a hero, at each of their levels.
class DataHero_Costume_Option
    : public ItemData__BaseRes<StructResource::stResData_Costume_Option, DataHero_Costume_Option, int> {
public:
    struct groupData : TableRowOf<Row> {
        // Filled from the 21 columns costume_option_lv0 to costume_option_lv20, so a level has to
        // be within 0 and 20 before it is used as a position.
        std::vector<int> lLevelupOptionValue;  // by the costume's level, from 0
    };
};
