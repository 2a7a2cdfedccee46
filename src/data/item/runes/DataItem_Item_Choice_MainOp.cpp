/*
 * Loads the main options that can be chosen for each rune slot, and finds them by slot or by
 * upgrade_op_id.
 */
#include "data/item/runes/DataItem_Item_Choice_MainOp.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_Choice_MainOp, item_slot, main_option, probability, upgrade_op_id, production_desc)
}

TABLE(DataItem_Item_Choice_MainOp)
    .Key("item_slot, main_option", "{0:D1}_{1}")
    .Texts("production_desc")
    .Refers("main_option", "DataMain_SystemEffect");

std::vector<Ptr<const DataItem_Item_Choice_MainOp::groupData>> DataItem_Item_Choice_MainOp::GetResources(
    int item_slot) {
    return Select([=](auto& row) { return row.excelData.item_slot == item_slot; });
}

// The id is not part of the key, hence the search. If several slots share it, the first row met
// decides.
std::string DataItem_Item_Choice_MainOp::GetMainOptionByUpgradeOpID(int nUpgradeOpID) {
    for (auto& row : GetResEnumerator())
        if (row.excelData.upgrade_op_id == nUpgradeOpID) return row.excelData.main_option;
    // An unknown id gives an empty text, which callers must expect.
    return {};
}
