#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_DrawStructure : stResDataClone {
    int ID = 0, OnSale = 0, Type = 0, itemType = 0;
    std::string name;
    int resource1 = 0, count = 0;  // the item that a summon costs
    std::string img_KR, img_JP, img_GL, img_TW, img_CN;
    int reward_item_type = 0, star_min = 0, Star_max = 0, always_on = 0, prev_stage = 0, NoticeText = 0,
        pick_up_hero_1 = 0, pick_up_hero_2 = 0, is_tenth = 0, tenth_Type = 0, tenth_NoticeText = 0;
};

}  // namespace StructResource

/// The summons on offer.
class DataMain_DrawStructure
    : public ItemData__BaseRes<StructResource::stResData_DrawStructure, DataMain_DrawStructure, int> {
public:
    Ptr<const groupData> GetResourceByResource1(int nResource1);  // the first one that costs this item
};
