/*
 * Registers the further options by index and gathers the columns for 1 to 6 stars into two
 * parallel lists, the lowest and the highest values. A rune of 4 stars has its range at index 3 of
 * both, in hundredths: 250 stands for 2.5.
 */
#include "data/item/runes/DataItem_Item_Upgrade_SubOp.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_Upgrade_SubOp, index, prefix_name_index, sub_option_system_efx, substat_min_1star,
         substat_max_1star, substat_min_2star, substat_max_2star, substat_min_3star, substat_max_3star,
         substat_min_4star, substat_max_4star, substat_min_5star, substat_max_5star, substat_min_6star,
         substat_max_6star, production_desc, production_desc_sub)
}

TABLE(DataItem_Item_Upgrade_SubOp)
    .Key("index")
    .Texts("production_desc")
    .List(&groupData::aStarMinValue, "substat_min_{1-6}star")
    .List(&groupData::aStarMaxValue, "substat_max_{1-6}star")
    .RefersToTexts("prefix_name_index, sub_option_system_efx, production_desc_sub");
