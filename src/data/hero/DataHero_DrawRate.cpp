/*
 * Ties the draw rate rows to their columns and to the hero and item drop tables, and picks out the
 * rows of one Type across their reward groups.
 */
#include "data/hero/DataHero_DrawRate.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_DrawRate, Type, reward_group, pick_up_hero, Rate, summon_grade, description_1,
         description_2, description_3)
}

// Numbers are padded to three digits, so Type 1 with group 20 reads 001_020.
TABLE(DataHero_DrawRate)
    .Key("Type, reward_group", "{0:D3}_{1:D3}")
    .Refers("reward_group", "DataItem_Itemdrop")
    .Refers("pick_up_hero", "DataHero_HeroBase")
    .RefersToTexts("description_{1-3}");

std::vector<Ptr<const DataHero_DrawRate::groupData>> DataHero_DrawRate::GetResources(int Type) {
    return Select([=](auto& rate) { return rate.excelData.Type == Type; });
}
