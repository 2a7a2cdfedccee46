/*
 * Holds the table of arena ranks, keyed by rank_index, and two searches over its rows. One finds
 * the rank whose point range, and where asked the master ratio, takes in a player; the other
 * gathers the rows that share a rank_origin_id.
 */
#include "data/stage/arena/DataStage_Arena_Rank_Reward.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Arena_Rank_Reward, rank_index, rank_origin_id, rank_text, rank_origin_text,
         rank_image_large, rank_image_small, rank_image_roman, rank_require_pt_min, rank_require_pt_max,
         rank_require_master_prob_min, rank_require_master_prob_max, arena_newbie_find_prob, win_honor_count,
         complete_reward_draw, complete_reward_draw2, weekly_reward_item_1, weekly_reward_count_1,
         weekly_reward_item_2, weekly_reward_count_2, weekly_reward_item_3, weekly_reward_count_3, npc_rate,
         npc_cooltime_mul)
}

TABLE(DataStage_Arena_Rank_Reward)
    .Key("rank_index")
    .Texts("rank_text, rank_origin_text")
    .Refers("weekly_reward_item_{1-3}", "DataItem_Item")
    .Refers("complete_reward_draw2", "DataItem_Itemdrop")
    .Pictures("rank_image_large, rank_image_small, rank_image_roman");

Ptr<const DataStage_Arena_Rank_Reward::groupData> DataStage_Arena_Rank_Reward::GetRankPoint(
    int point, int nMasterGradeRatio) {
    // Set before the test, so that after the break it is the fitting rank and otherwise the last
    // row. An empty table gives null. Where ranges overlap, the earlier row wins.
    Ptr<const groupData> last;
    for (auto& rank : GetResEnumerator()) {
        last = &rank;
        const Row& row = rank.excelData;
        int from = row.rank_require_master_prob_min, to = row.rank_require_master_prob_max;
        // Both bounds at 0 mean that the rank asks for no ratio. Otherwise the bounds belong to
        // the range: 10 to 20 takes in 10 and 20.
        bool isFarEnough = (from == 0 && to == 0) || (from <= nMasterGradeRatio && nMasterGradeRatio <= to);
        if (row.rank_require_pt_min <= point && point <= row.rank_require_pt_max && isFarEnough) break;
    }
    return last;
}

std::vector<Ptr<const DataStage_Arena_Rank_Reward::groupData>>
DataStage_Arena_Rank_Reward::GetMultiKeyEnumerator(int originKey) {
    return Select([=](auto& rank) { return rank.excelData.rank_origin_id == originKey; });
}
