#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataRaid_RaidBoss_Info : stResDataClone {
    int raidboss_info_index = 0, raidboss_info_stage = 0, raidboss_info_slot = 0, raidboss_info_heroid = 0,
        raidboss_info_hero_lv = 0, raidboss_info_pattern = 0, raidboss_info_pattern_name = 0,
        raidboss_info_pattern_desc = 0, raidboss_info_pattern_skill1 = 0, raidboss_info_pattern_skill2 = 0,
        raidboss_info_pattern_skill3 = 0, raidboss_info_pattern_skill4 = 0;
};

}  // namespace StructResource

/// The bosses of the raid and how they fight, by stage, slot and pattern.
class DataRaid_RaidBoss_Info : public ItemData__BaseRes<StructResource::stDataRaid_RaidBoss_Info,
                                                        DataRaid_RaidBoss_Info, int, int, int> {};
