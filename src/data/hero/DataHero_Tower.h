/*
 * Describes a tower skill as one row with all its levels side by side, unlike the hero skills,
 * which have a row for each level. The loaded row offers the same numbers as lists, so that code
 * can look them up by level.
 */
#pragma once
#include "data/SystemEffect.h"
#include "data/Table.h"

namespace StructResource {

struct stResData_Tower : stResDataClone {
    int skill_id = 0;
    // The effect is named by a text, which is a key of DataMain_SystemEffect.
    std::string tower_skill_text_id, tower_skill_desc_id, tower_skill_system_efx;
    // The level columns are matched by the patterns in the table declaration; a level 11 would
    // need new members and wider patterns there.
    int tower_skill_target = 0, tower_skill_ability_lv0 = 0, tower_skill_ability_lv1 = 0,
        tower_skill_ability_lv2 = 0, tower_skill_ability_lv3 = 0, tower_skill_ability_lv4 = 0,
        tower_skill_ability_lv5 = 0, tower_skill_ability_lv6 = 0, tower_skill_ability_lv7 = 0,
        tower_skill_ability_lv8 = 0, tower_skill_ability_lv9 = 0, tower_skill_ability_lv10 = 0,
        tower_upgrade_cost_lv0 = 0, tower_upgrade_cost_lv1 = 0, tower_upgrade_cost_lv2 = 0,
        tower_upgrade_cost_lv3 = 0, tower_upgrade_cost_lv4 = 0, tower_upgrade_cost_lv5 = 0,
        tower_upgrade_cost_lv6 = 0, tower_upgrade_cost_lv7 = 0, tower_upgrade_cost_lv8 = 0,
        tower_upgrade_cost_lv9 = 0, tower_upgrade_cost_lv10 = 0;
};

}  // namespace StructResource

/// What the guard towers of the arena do, and what each level costs.
class DataHero_Tower : public ItemData__BaseRes<StructResource::stResData_Tower, DataHero_Tower, int> {
public:
    struct groupData : TableRowOf<Row> {
        // Set from tower_skill_target by the hook.
        SystemEffectTargetType eSystemEffectTarget{};
        std::vector<int> lSystemEffectValue;  // by the tower's level, from 0 to 10
        std::vector<int> lLevelupCostValue;   // of reaching that level

        void Init_Editor_LoadRow() override;
    };
};
