/*
 * Describes the grades of the boss raid and gathers the drop groups that a grade pays out. The key
 * joins grade and type, so grade 3 for type 2 is "3_2".
 */
#include "data/raid/DataRaid_RaidBoss_Grade.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataRaid_RaidBoss_Grade, raidboss_grade_index, raidboss_type, raidboss_grade_image,
         raidboss_reward_image, raidboss_efx_image, raidboss_grade_min, raidboss_grade_max,
         raidboss_grade_reward_amount, raidboss_grade_reward_00, raidboss_grade_reward_01,
         raidboss_grade_reward_02, raidboss_grade_reward_03, raidboss_grade_reward_04,
         raidboss_grade_reward_05, raidboss_grade_reward_06, raidboss_grade_reward_07,
         raidboss_grade_reward_08, raidboss_grade_reward_09)
}

TABLE(DataRaid_RaidBoss_Grade)
    .Key("raidboss_grade_index, raidboss_type", "{0}_{1}")
    .Refers("raidboss_grade_reward_{00-09}", "DataItem_Itemdrop")
    .Pictures("raidboss_grade_image, raidboss_reward_image")
    .Templates("raidboss_efx_image");

// Takes the columns in order and cuts the list to the row's amount: 3 keeps 00 to 02, and a 0
// among them stays in the list.
std::vector<int> StructResource::stDataRaid_RaidBoss_Grade::RewardGroups() const {
    std::vector groups{raidboss_grade_reward_00, raidboss_grade_reward_01, raidboss_grade_reward_02,
                       raidboss_grade_reward_03, raidboss_grade_reward_04, raidboss_grade_reward_05,
                       raidboss_grade_reward_06, raidboss_grade_reward_07, raidboss_grade_reward_08,
                       raidboss_grade_reward_09};
    // Clamping matters at both ends: -1 would turn into a huge size, and 12 would append two zeros
    // instead of stopping at ten.
    groups.resize(
        static_cast<size_t>(std::clamp(raidboss_grade_reward_amount, 0, static_cast<int>(groups.size()))));
    return groups;
}
