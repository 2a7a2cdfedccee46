/*
 * Loads the drop groups, decides which rows the client keeps, and lists the rows of a group.
 */
#include "data/item/DataItem_Itemdrop.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Itemdrop, reward_num, reward_group, reward_itemidx, probability, itemcount,
         probability_delta, probability_limit_lv, delta_minus_floor)
}

TABLE(DataItem_Itemdrop)
    .Key("reward_group, reward_num", "{0:D6}_{1:D2}")
    .Refers("reward_itemidx", "DataItem_Item");

// The bounds differ: 200 and 10000 are kept, while 600000, 1100000 and the upper ends such as
// 20000 are not.
bool DataItem_Itemdrop::groupData::IsKept() const {
    int group = excelData.reward_group;
    return group <= nMaxGachaGroup || (group > 9999 && group < 20000) || (group > 600000 && group < 700000) ||
           (group > 1100000 && group < 1510000) || group == 90000000;
}

// A group that IsKept turns down gives an empty list here.
std::vector<Ptr<const DataItem_Itemdrop::groupData>> DataItem_Itemdrop::GetResources(int reward_group) {
    return Select([=](auto& row) { return row.excelData.reward_group == reward_group; });
}
