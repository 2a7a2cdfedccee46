#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_Warehouse : stResDataClone {
    int item_category_1 = 0;              // _tagInventoryTabType
    int item_category_2 = 0;              // from 1
    std::string item_type_warehouse_set;  // values of _tagInventoryItemType, such as "95,96"
    int item_category_2_text = 0;         // number of a text
};

}  // namespace StructResource

/// The pages within each tab of the inventory, and which items they show.
class DataItem_Item_Warehouse
    : public ItemData__BaseRes<StructResource::stDataItem_Item_Warehouse, DataItem_Item_Warehouse, int, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> lTypeWarehouseSet;

        void Init_Editor_LoadRow() override;
    };

    std::vector<Ptr<const groupData>> GetResources(int nCategory1);
};
