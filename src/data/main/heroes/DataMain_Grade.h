#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Grade : stResDataClone {
    int Grade = 0, StartLv = 0, MaxLv = 0;
    float stat_grow_factor = 0;
    int Price = 0;        // silver for selling such a hero
    int removePrice = 0;  // of taking off a rune
    int Skillup_Price = 0;
    float MaxLv_div_by_StartLv = 0;  // how many times stronger the highest level is than the first
    int Star_grade_ref_status = 0;   // at the highest level
    float MaxLv_div_by_StartLv_Enemy = 0;
    int Star_grade_ref_status_Enemy = 0, Unawaken_star_grade_factor = 0, Awaken_star_grade_factor = 0,
        Price_Hero_Promotion = 0;
};

}  // namespace StructResource

/// The star grades of heroes: how far they grow, and what things cost at each.
class DataMain_Grade : public ItemData__BaseRes<StructResource::stResData_Grade, DataMain_Grade, int> {};
