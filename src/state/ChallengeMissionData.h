#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

/// A quest that the server has dealt to the player, with a count and a reward of its own. Times are GMT
/// seconds.
struct ChallengeMissionData : Record {
    int nSlot = 0;
    int nQuestIndex = 0;
    int nRegDate = 0;
    int nRewardIndex = 0, nRewardCount = 0;
    int nCompleteDate = 0;  // 0: still open
    int nRequire = 0;
    int nRefreshDate = 0;  // when the player exchanged it
};

struct ChallengeMissionDatas : Record {
    OrderedMap<int, Ptr<ChallengeMissionData>> Datas;  // by slot

    Ptr<ChallengeMissionData> GetDataByQuestIndex(int nQuestIndex) const;  // empty when there is none
};
