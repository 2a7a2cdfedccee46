/*
 * Registers the sale months by group and shop ID, and finds rows by one of the two or the first
 * row of each group. These finders compare columns row by row and don't use the pair of keys.
 */
#include "data/item/shop/DataItem_Time_Limit_Shop.h"

#include <set>

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Time_Limit_Shop, readRegion, group_id, shop_id, date_from, date_until)
}

TABLE(DataItem_Time_Limit_Shop).Key("group_id, shop_id");

Ptr<const DataItem_Time_Limit_Shop::groupData> DataItem_Time_Limit_Shop::GetResourceByShopID(int shopID) {
    // shop_id is only the second half of the key, so if several groups had the same one, the first
    // row would win.
    for (auto& row : GetResEnumerator())
        if (row.excelData.shop_id == shopID) return &row;
    return nullptr;
}

std::vector<Ptr<const DataItem_Time_Limit_Shop::groupData>> DataItem_Time_Limit_Shop::GetResources(
    int group) {
    return Select([=](auto& row) { return row.excelData.group_id == group; });
}

std::vector<Ptr<const DataItem_Time_Limit_Shop::groupData>>
DataItem_Time_Limit_Shop::GetGroupVitalResources() {
    std::set<int> groups;
    // insert tells whether the group is new: of rows with groups 3, 3, 5 the first and the third
    // stay. The test remembers what it has seen, so it depends on the order of the rows and on
    // being asked once for each.
    return Select([&](auto& row) { return groups.insert(row.excelData.group_id).second; });
}
