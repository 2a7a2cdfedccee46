/*
 * Binds the rank table and finds the rank for a player's standing by walking the rows in table
 * order.
 */
#include "data/stage/DataStage_Tower_Rank.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Tower_Rank, rank_index, rank_image, rank_image_roman, rank_text, rank_prob_min,
         rank_prob_max, season_reward1_index, season_reward1_index_count, season_reward2_index,
         season_reward2_index_count)
}

TABLE(DataStage_Tower_Rank)
    .Key("rank_index")
    .Texts("rank_text")
    .Refers("season_reward{1-2}_index", "DataItem_Item")
    .Pictures("rank_image, rank_image_roman");

Ptr<const DataStage_Tower_Rank::groupData> DataStage_Tower_Rank::GetRankRatio(int nRatio) {
    Ptr<const groupData> last;
    for (auto& rank : GetResEnumerator()) {
        last = &rank;
        // With ranks of 0 to 10 and 11 to 50, a ratio of 30 stops at the second. Without a fit,
        // last holds the final row; it is null only for an empty table.
        if (rank.excelData.rank_prob_min <= nRatio && nRatio <= rank.excelData.rank_prob_max) break;
    }
    return last;
}
