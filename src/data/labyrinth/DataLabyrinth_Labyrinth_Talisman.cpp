/*
 * Registers the talismans, completes their rows and finds them by level and grade.
 * Init_Editor_LoadRow replaces the text keys in item_desc and item_upgrade_desc with the finished
 * texts, so from then on excelData holds no keys in these two columns. DESCRIPTION tells which
 * columns supply the values of a description. The finders compare the rows one by one and return
 * lists, since several talismans share a level or a grade.
 */
#include "data/labyrinth/DataLabyrinth_Labyrinth_Talisman.h"

#include "data/DescriptionValues.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataLabyrinth_Labyrinth_Talisman, index, item_name, item_desc, item_upgrade_desc, item_lv,
         max_item_lv, buff_type, grade, talisman_type, icon, apply_talisman_target, cost,
         pre_act1_condition_id, pre_act1_param1, pre_act1_param2, pre_act1_prob, pre_act1_system_efx,
         pre_act1_system_efx_param1, pre_act1_system_efx_param2, pre_act2_condition_id, pre_act2_param1,
         pre_act2_param2, pre_act2_prob, pre_act2_system_efx, pre_act2_system_efx_param1,
         pre_act2_system_efx_param2, sub_act1_condition_id, sub_act1_param1, sub_act1_param2, sub_act1_prob,
         sub_act1_system_efx, sub_act1_target, sub_act1_target_number, sub_act1_duration,
         sub_act1_system_efx_param1, sub_act1_system_efx_param2, sub_act1_system_efx_param3,
         sub_act2_condition_id, sub_act2_param1, sub_act2_param2, sub_act2_prob, sub_act2_system_efx,
         sub_act2_target, sub_act2_target_number, sub_act2_duration, sub_act2_system_efx_param1,
         sub_act2_system_efx_param2, sub_act2_system_efx_param3, sub_act3_condition_id, sub_act3_param1,
         sub_act3_param2, sub_act3_prob, sub_act3_system_efx, sub_act3_target, sub_act3_target_number,
         sub_act3_duration, sub_act3_system_efx_param1, sub_act3_system_efx_param2,
         sub_act3_system_efx_param3, sub_act4_condition_id, sub_act4_param1, sub_act4_param2, sub_act4_prob,
         sub_act4_system_efx, sub_act4_target, sub_act4_target_number, sub_act4_duration,
         sub_act4_system_efx_param1, sub_act4_system_efx_param2, sub_act4_system_efx_param3,
         sub_act5_condition_id, sub_act5_param1, sub_act5_param2, sub_act5_prob, sub_act5_system_efx,
         sub_act5_target, sub_act5_target_number, sub_act5_duration, sub_act5_system_efx_param1,
         sub_act5_system_efx_param2, sub_act5_system_efx_param3)
}

// Only the five sub_acts become entries of listSystemEffect. The two pre_acts are declared as
// references to DataMain_SystemEffect, but their conditions and parameters are read from
// excelData.
TABLE(DataLabyrinth_Labyrinth_Talisman)
    .Key("index")
    .KeysFromOne()
    .Texts("item_name")
    .Effects(&groupData::listSystemEffect, "sub_act{1-5}")
    .RefersToTexts("item_desc, item_upgrade_desc")
    .Refers("sub_act{1-5}_system_efx, pre_act{1-2}_system_efx", "DataMain_SystemEffect")
    .Pictures("icon");

using Row = StructResource::stDataLabyrinth_Labyrinth_Talisman;

// The numbers have to agree with those of the places in the texts. They go up by ten for the first
// four sub_acts, but the fifth is at 70 and not at 50, so they can't be worked out from the number
// of the sub_act.
static const DescriptionPlaces<Row> DESCRIPTION = {{1, {&Row::max_item_lv}}, {10, SUB_ACT(1)},
                                                   {20, SUB_ACT(2)},         {30, SUB_ACT(3)},
                                                   {40, SUB_ACT(4)},         {70, SUB_ACT(5)}};

void DataLabyrinth_Labyrinth_Talisman::groupData::Init_Editor_LoadRow() {
    // A plain cast, so the numbers in the column must be the values of the enum.
    eApplyTalismanTarget = static_cast<SystemEffectTargetType>(excelData.apply_talisman_target);
    // The key goes in and the text comes out in the same member. This must run only once for a
    // row: a second run would take the finished text for a key.
    excelData.item_desc = DescriptionText(excelData.item_desc, excelData, DESCRIPTION);
    // item_name goes in as it stands, with no lookup here, so it must already be the name to show.
    // The name comes first and the highest level second, as the text expects them.
    excelData.item_upgrade_desc =
        ResManagerMessage::GetMsg(excelData.item_upgrade_desc, {excelData.item_name, excelData.max_item_lv});
}

using Talismans = std::vector<Ptr<const DataLabyrinth_Labyrinth_Talisman::groupData>>;

Talismans DataLabyrinth_Labyrinth_Talisman::GetTalismanData(int grade) {
    // Each level has a row of its own, so a talisman of this grade with three levels appears three
    // times.
    return Select([=](auto& row) { return row.excelData.grade == grade; });
}

Talismans DataLabyrinth_Labyrinth_Talisman::GetTalismanData(int itemLv, int grade) {
    // Both must match: 1 and 3 give the talismans of grade 3 at level 1. The level comes first,
    // and as both are int, swapped arguments would compile and find other rows.
    return Select([=](auto& row) { return row.excelData.item_lv == itemLv && row.excelData.grade == grade; });
}

Talismans DataLabyrinth_Labyrinth_Talisman::GetTalismanDataByItemLv(int itemLv) {
    // This finder needs a name of its own, as GetTalismanData with a single int already searches
    // by grade.
    return Select([=](auto& row) { return row.excelData.item_lv == itemLv; });
}
