#pragma once
#include "data/SystemEffect.h"
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Item_SetData : stResDataClone {
    int set_index = 0;
    std::string set_name_index;
    int set_piece_required = 0;  // runes of the set that one bonus takes
    std::string set_image;
    int sub_act1_condition_id = 0, sub_act1_param1 = 0, sub_act1_param2 = 0, sub_act1_prob = 0;
    std::string sub_act1_system_efx, sub_act1_system_efx_desc;
    int sub_act1_target = 0, sub_act1_target_number = 0, sub_act1_duration = 0;
    int sub_act1_system_efx_param1 = 0, sub_act1_system_efx_param2 = 0, sub_act1_system_efx_param3 = 0;
};

}  // namespace StructResource

/// Sets of runes: how many of one earn its bonus, and what that does.
class DataItem_Item_SetData
    : public ItemData__BaseRes<StructResource::stDataItem_Item_SetData, DataItem_Item_SetData, int> {
public:
    struct groupData : TableRowOf<Row> {
        std::vector<Ptr<stCheckSystemEffect>> listSystemEffect;  // the bonus, or none
        std::string strRuneSetName, strRuneSetDesc;

        void Init_Editor_LoadRow() override;
    };
};
