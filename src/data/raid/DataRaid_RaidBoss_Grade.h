#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataRaid_RaidBoss_Grade : stResDataClone {
    int raidboss_grade_index = 0, raidboss_type = 0;
    std::string raidboss_grade_image, raidboss_reward_image, raidboss_efx_image;
    int raidboss_grade_min = 0, raidboss_grade_max = 0;  // points
    int raidboss_grade_reward_amount = 0;                // how many of the rewards count
    int raidboss_grade_reward_00 = 0, raidboss_grade_reward_01 = 0, raidboss_grade_reward_02 = 0,
        raidboss_grade_reward_03 = 0, raidboss_grade_reward_04 = 0, raidboss_grade_reward_05 = 0,
        raidboss_grade_reward_06 = 0, raidboss_grade_reward_07 = 0, raidboss_grade_reward_08 = 0,
        raidboss_grade_reward_09 = 0;

    std::vector<int> RewardGroups() const;  // of DataItem_Itemdrop; those that count
};

}  // namespace StructResource

/// What a score in the boss raid is worth, by grade and kind of boss.
class DataRaid_RaidBoss_Grade
    : public ItemData__BaseRes<StructResource::stDataRaid_RaidBoss_Grade, DataRaid_RaidBoss_Grade, int, int> {
};
