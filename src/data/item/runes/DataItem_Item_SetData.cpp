/*
 * Registers the rune sets by set_index and turns the text keys of a row into a ready name and
 * description. Both are built once and kept in the row, so they stay in the language in which they
 * were looked up.
 */
#include "data/item/runes/DataItem_Item_SetData.h"

#include "data/ResManagerMessage.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataItem_Item_SetData, set_index, set_name_index, set_piece_required, set_image,
         sub_act1_condition_id, sub_act1_param1, sub_act1_param2, sub_act1_prob, sub_act1_system_efx,
         sub_act1_system_efx_desc, sub_act1_target, sub_act1_target_number, sub_act1_duration,
         sub_act1_system_efx_param1, sub_act1_system_efx_param2, sub_act1_system_efx_param3)
}

TABLE(DataItem_Item_SetData)
    .Key("set_index")
    .FollowsLanguage()
    .Effects(&groupData::listSystemEffect, "sub_act1")
    .RefersToTexts("set_name_index, sub_act1_system_efx_desc")
    .Pictures("set_image");

void DataItem_Item_SetData::groupData::Init_Editor_LoadRow() {
    strRuneSetName = ResManagerMessage::GetMsg(excelData.set_name_index);
    // The three effect parameters and then the duration fill the places of the text in this order,
    // so swapping them would change what the description says.
    strRuneSetDesc =
        ResManagerMessage::GetMsg(excelData.sub_act1_system_efx_desc,
                                  {excelData.sub_act1_system_efx_param1, excelData.sub_act1_system_efx_param2,
                                   excelData.sub_act1_system_efx_param3, excelData.sub_act1_duration});
}
