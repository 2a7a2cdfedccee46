#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_Amplify_Cost : stResDataClone {
    int star = 0;
    int itemlv_1 = 0, itemlv_2 = 0, itemlv_3 = 0, itemlv_4 = 0, itemlv_5 = 0;
};

}  // namespace StructResource

/// The silver that it costs to strengthen an option of a rune, by its stars and the level of the gem.
class DataItem_Item_Amplify_Cost : public ItemData__BaseRes<StructResource::stDataItem_Item_Amplify_Cost,
                                                            DataItem_Item_Amplify_Cost, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<int> listItemLv;  // by level - 1, always five
    };

    int GetSubOpCost(int runeStar, int itemLv);
};
