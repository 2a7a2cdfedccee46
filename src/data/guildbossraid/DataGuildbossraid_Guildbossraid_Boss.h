#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuildbossraid_Guildbossraid_Boss : stResDataClone {
    int index = 0, type = 0, level = 0, heroid = 0, empower = 0, score_ratio = 0, attack_reward = 0,
        attack_reward_amount = 0, strike_reward = 0, strike_reward_amount = 0, damage_reward = 0,
        damage_reward_amount = 0, damage_reward_min_amount = 0;
};

}  // namespace StructResource

/// Which boss stands on a stage of the guild's raid: the stage and the boss's row, as the server last said.
/// The player's state answers.
std::vector<std::pair<int, int>> GuildRaidBosses();

/// The bosses of the guild raid: for each kind a ladder of levels, the next one with the next index. The kind
/// on a stage follows from the last digit of its number.
class DataGuildbossraid_Guildbossraid_Boss
    : public ItemData__BaseRes<StructResource::stDataGuildbossraid_Guildbossraid_Boss,
                               DataGuildbossraid_Guildbossraid_Boss, int> {
public:
    using Found = Ptr<const groupData>;

    using ItemData__BaseRes::GetResource;
    Found GetResource(int id, int nType);  // empty when it is of another kind

    Found GetResourceFirstData(int nType);  // the lowest level
    Found GetResourceLastData(int nType);   // the highest

    // The boss that is to be fought now, and the one after it; behind the last level comes the last again.
    Found GetCurResourceDataByStageIndex(int nStageIndex);
    Found GetCurResourceDataByType(int nType);
    Found GetNextResourceData(int nStageIndex);
};
