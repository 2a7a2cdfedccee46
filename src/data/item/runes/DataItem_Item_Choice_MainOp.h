#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_Choice_MainOp : stResDataClone {
    int item_slot = 0;
    std::string main_option;  // key of DataMain_SystemEffect
    int probability = 0;
    int upgrade_op_id = 0;  // with the stars of a rune added: key of DataItem_Item_Upgrade_Op
    std::string production_desc;
};

}  // namespace StructResource

/// The main options that runes of a slot can have.
class DataItem_Item_Choice_MainOp
    : public ItemData__BaseRes<StructResource::stDataItem_Item_Choice_MainOp, DataItem_Item_Choice_MainOp,
                               int, std::string_view> {
public:
    std::vector<Ptr<const groupData>> GetResources(int item_slot);
    std::string GetMainOptionByUpgradeOpID(int nUpgradeOpID);  // empty when there is none
};
