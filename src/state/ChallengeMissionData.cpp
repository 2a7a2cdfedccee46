/*
 * Describes the dealt missions and finds one by its quest.
 */
#include "state/ChallengeMissionData.h"

#include "engine/base/Describe.h"

DESCRIBE(ChallengeMissionData, nSlot, nQuestIndex, nRegDate, nRewardIndex, nRewardCount, nCompleteDate,
         nRequire, LOCAL, nRefreshDate)
DESCRIBE(ChallengeMissionDatas, Datas)

Ptr<ChallengeMissionData> ChallengeMissionDatas::GetDataByQuestIndex(int nQuestIndex) const {
    // The map is keyed by slot, so a quest needs a walk; empty entries are passed over.
    for (auto& [slot, mission] : Datas)
        if (mission && mission->nQuestIndex == nQuestIndex) return mission;
    return {};
}
