#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Arena_Rank_Reward : stResDataClone {
    int rank_index = 0;
    int rank_origin_id = 0;  // ranks with the same one are steps of one grade
    std::string rank_text, rank_origin_text, rank_image_large, rank_image_small, rank_image_roman;
    int rank_require_pt_min = 0, rank_require_pt_max = 0, rank_require_master_prob_min = 0,
        rank_require_master_prob_max = 0, arena_newbie_find_prob = 0, win_honor_count = 0,
        complete_reward_draw = 0, complete_reward_draw2 = 0, weekly_reward_item_1 = 0,
        weekly_reward_count_1 = 0, weekly_reward_item_2 = 0, weekly_reward_count_2 = 0,
        weekly_reward_item_3 = 0, weekly_reward_count_3 = 0, npc_rate = 0, npc_cooltime_mul = 0;
};

}  // namespace StructResource

/// The ranks of the arena: the points they take, and what they give.
class DataStage_Arena_Rank_Reward : public ItemData__BaseRes<StructResource::stResData_Arena_Rank_Reward,
                                                             DataStage_Arena_Rank_Reward, int> {
public:
    /// The rank of so many points; the best ones also ask how far ahead of the others the player is. The last
    /// rank when none fits.
    Ptr<const groupData> GetRankPoint(int point, int nMasterGradeRatio);
    std::vector<Ptr<const groupData>> GetMultiKeyEnumerator(int originKey);  // the steps of one grade
};
