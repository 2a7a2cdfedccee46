/*
 * Loads the tower skills, with texts and a link to the system effect they use. The numbered
 * columns for strength and cost are gathered into two lists that share one index, and the row's
 * hook converts the target.
 */
#include "data/hero/DataHero_Tower.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Tower, skill_id, tower_skill_text_id, tower_skill_desc_id, tower_skill_system_efx,
         tower_skill_target, tower_skill_ability_lv0, tower_skill_ability_lv1, tower_skill_ability_lv2,
         tower_skill_ability_lv3, tower_skill_ability_lv4, tower_skill_ability_lv5, tower_skill_ability_lv6,
         tower_skill_ability_lv7, tower_skill_ability_lv8, tower_skill_ability_lv9, tower_skill_ability_lv10,
         tower_upgrade_cost_lv0, tower_upgrade_cost_lv1, tower_upgrade_cost_lv2, tower_upgrade_cost_lv3,
         tower_upgrade_cost_lv4, tower_upgrade_cost_lv5, tower_upgrade_cost_lv6, tower_upgrade_cost_lv7,
         tower_upgrade_cost_lv8, tower_upgrade_cost_lv9, tower_upgrade_cost_lv10)
}

TABLE(DataHero_Tower)
    .Key("skill_id")
    .Texts("tower_skill_text_id, tower_skill_desc_id")
    .List(&groupData::lSystemEffectValue, "tower_skill_ability_lv{0-10}")
    .List(&groupData::lLevelupCostValue, "tower_upgrade_cost_lv{0-10}")
    .Refers("tower_skill_system_efx", "DataMain_SystemEffect");

void DataHero_Tower::groupData::Init_Editor_LoadRow() {
    // The number is cast as it stands, so the column must use the values of
    // SystemEffectTargetType.
    eSystemEffectTarget = static_cast<SystemEffectTargetType>(excelData.tower_skill_target);
}
