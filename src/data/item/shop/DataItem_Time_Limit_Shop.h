#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Time_Limit_Shop : stResDataClone {
    std::string readRegion;
    int group_id = 0;
    int shop_id = 0;                    // products name it as their time_limit
    int date_from = 0, date_until = 0;  // months, 1 to 12, in the region's time
};

}  // namespace StructResource

/// The months in which seasonal products are sold.
class DataItem_Time_Limit_Shop : public ItemData__BaseRes<StructResource::stDataItem_Time_Limit_Shop,
                                                          DataItem_Time_Limit_Shop, int, int> {
public:
    Ptr<const groupData> GetResourceByShopID(int shopID);
    std::vector<Ptr<const groupData>> GetResources(int group);
    /// The first row of each group.
    std::vector<Ptr<const groupData>> GetGroupVitalResources();
};
