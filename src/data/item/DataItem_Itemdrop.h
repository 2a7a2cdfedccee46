#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Itemdrop : stResDataClone {
    int reward_num = 0, reward_group = 0, reward_itemidx = 0;
    int probability = 0;  // its weight in the group
    int itemcount = 0, probability_delta = 0, probability_limit_lv = 0, delta_minus_floor = 0;
};

}  // namespace StructResource

/// Groups of items of which summons, boxes and stages give one. The client only keeps those that it shows:
/// see `IsKept`.
class DataItem_Itemdrop
    : public ItemData__BaseRes<StructResource::stDataItem_Itemdrop, DataItem_Itemdrop, int, int> {
public:
    /// The groups of summons go up to this one.
    static constexpr int nMaxGachaGroup = 200;

    struct groupData : TableRowOf<Row> {
        bool IsKept() const override;
    };

    Ptr<const groupData> GetResource(int ID, int group) { return ItemData__BaseRes::GetResource(group, ID); }
    std::vector<Ptr<const groupData>> GetResources(int reward_group);
};
