/*
 * Loads the inventory's pages, turns each page's list of item types into numbers while the row
 * loads, and finds the pages of a tab.
 */
#include "data/item/DataItem_Item_Warehouse.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Numbers.h"
#include "engine/base/Split.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_Warehouse, item_category_1, item_category_2, item_type_warehouse_set,
         item_category_2_text)
}

TABLE(DataItem_Item_Warehouse)
    .Key("item_category_1, item_category_2", "{0}_{1}")
    .RefersToTexts("item_category_2_text");

void DataItem_Item_Warehouse::groupData::Init_Editor_LoadRow() {
    std::string_view set = excelData.item_type_warehouse_set;
    // An empty column becomes the single type 0, and so does a part that does not parse; "95,96"
    // gives 95 and 96.
    for (auto type : Split(set.empty() ? "0" : set, ','))
        lTypeWarehouseSet.push_back(ParseInt(type).value_or(0));
}

std::vector<Ptr<const DataItem_Item_Warehouse::groupData>> DataItem_Item_Warehouse::GetResources(
    int nCategory1) {
    return Select([=](auto& row) { return row.excelData.item_category_1 == nCategory1; });
}
