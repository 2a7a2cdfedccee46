/*
 * Declares the rewards for arena stars and finds the highest number of stars that one asks for.
 */
#include "data/quest/DataQuest_Arena_Star_Reward.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_Arena_Star_Reward, index, require, rewarditem, count)
}

TABLE(DataQuest_Arena_Star_Reward).Key("index").FollowsLanguage().Refers("rewarditem", "DataItem_Item");

// Looks at every row, so their order does not matter; an empty table gives 0.
int DataQuest_Arena_Star_Reward::m_MaxRequire() {
    int most = 0;
    for (auto& reward : GetResEnumerator()) most = std::max(most, reward.excelData.require);
    return most;
}
