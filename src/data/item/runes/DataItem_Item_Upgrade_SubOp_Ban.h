/*
 * Holds for a rune slot the options it must not have, both as four fixed columns and as a list
 * without the unused ones.
 */
#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_Upgrade_SubOp_Ban : stResDataClone {
    int item_slot = 0;
    int banned_option_1 = 0, banned_option_2 = 0, banned_option_3 = 0, banned_option_4 = 0;
};

}  // namespace StructResource

/// The further options that runes of a slot never have.
class DataItem_Item_Upgrade_SubOp_Ban
    : public ItemData__BaseRes<StructResource::stDataItem_Item_Upgrade_SubOp_Ban,
                               DataItem_Item_Upgrade_SubOp_Ban, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listBanOption;

        void Init_Editor_LoadRow() override {
            // Columns of 5, 0, 7, 0 leave 5, 7. The list can thus be shorter than four or empty,
            // and a place in it doesn't tell the column.
            std::erase_if(listBanOption, [](int id) { return id <= 0; });
        }
    };
};
