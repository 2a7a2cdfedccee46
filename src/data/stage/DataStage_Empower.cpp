/*
 * Holds the empowerments of stages, each with up to five effects, and completes their descriptions
 * on loading. The sub_act columns serve twice: they are gathered into listSystemEffect, and they
 * supply the values for the description. Both uses go by column name, so renaming a column means
 * changing the description of the row, the table and the places together.
 */
#include "data/stage/DataStage_Empower.h"

#include "data/DescriptionValues.h"
#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Empower, index, name, desc, icon, sub_act1_condition_id, sub_act1_param1, sub_act1_param2,
         sub_act1_prob, sub_act1_system_efx, sub_act1_target, sub_act1_target_number, sub_act1_duration,
         sub_act1_system_efx_param1, sub_act1_system_efx_param2, sub_act1_system_efx_param3,
         sub_act2_condition_id, sub_act2_param1, sub_act2_param2, sub_act2_prob, sub_act2_system_efx,
         sub_act2_target, sub_act2_target_number, sub_act2_duration, sub_act2_system_efx_param1,
         sub_act2_system_efx_param2, sub_act2_system_efx_param3, sub_act3_condition_id, sub_act3_param1,
         sub_act3_param2, sub_act3_prob, sub_act3_system_efx, sub_act3_target_number, sub_act3_target,
         sub_act3_duration, sub_act3_system_efx_param1, sub_act3_system_efx_param2,
         sub_act3_system_efx_param3, sub_act4_condition_id, sub_act4_param1, sub_act4_param2, sub_act4_prob,
         sub_act4_system_efx, sub_act4_target_number, sub_act4_target, sub_act4_duration,
         sub_act4_system_efx_param1, sub_act4_system_efx_param2, sub_act4_system_efx_param3,
         sub_act5_condition_id, sub_act5_param1, sub_act5_param2, sub_act5_prob, sub_act5_system_efx,
         sub_act5_target_number, sub_act5_target, sub_act5_duration, sub_act5_system_efx_param1,
         sub_act5_system_efx_param2, sub_act5_system_efx_param3)
}

TABLE(DataStage_Empower)
    .Key("index")
    .Texts("name")
    .RefersToTexts("desc")
    .Effects(&groupData::listSystemEffect, "sub_act{1-5}")
    .Pictures("icon");

using Row = StructResource::stResData_Empower;

// Ties a number to each effect's columns. The steps are not even: the fifth effect has 70, not 50,
// so the number cannot be computed from the effect's position.
static const DescriptionPlaces<Row> DESCRIPTION = {
    {10, SUB_ACT(1)}, {20, SUB_ACT(2)}, {30, SUB_ACT(3)}, {40, SUB_ACT(4)}, {70, SUB_ACT(5)}};

void DataStage_Empower::groupData::Init_Editor_LoadRow() {
    // The result overwrites desc, so the source text is gone afterwards and a second run would
    // start from the finished description.
    excelData.desc = DescriptionText(excelData.desc, excelData, DESCRIPTION);
}
