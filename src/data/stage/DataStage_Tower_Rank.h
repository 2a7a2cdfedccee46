#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Tower_Rank : stResDataClone {
    int rank_index = 0;
    std::string rank_image, rank_image_roman, rank_text;
    int rank_prob_min = 0, rank_prob_max = 0;  // thousandths of all players, both included
    int season_reward1_index = 0, season_reward1_index_count = 0, season_reward2_index = 0,
        season_reward2_index_count = 0;
};

}  // namespace StructResource

/// The ranks that players reach in the hard tower.
class DataStage_Tower_Rank
    : public ItemData__BaseRes<StructResource::stResData_Tower_Rank, DataStage_Tower_Rank, int> {
public:
    /// The rank of a player with so many thousandths before him; the last one for whom none fits.
    Ptr<const groupData> GetRankRatio(int nRatio);
};
