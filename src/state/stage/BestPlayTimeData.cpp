/*
 * Keeps the shortest time for each stage, with or without the heroes behind it, through one shared
 * template.
 */
#include "state/stage/BestPlayTimeData.h"

#include "engine/base/Describe.h"

DESCRIBE(BestPlayTimeData, nStageIndex, nBestPlayTime)
DESCRIBE(BestPlayTimeDatas, Datas)
DESCRIBE(BestPlayTimeHeroDeckData, nStageIndex, nBestPlayTime, aSlotHeroID)
DESCRIBE(BestPlayTimeHeroDeckDatas, Datas)

template <class T>
static void KeepQuicker(OrderedMap<int, Ptr<T>>& times, const Ptr<T>& time) {
    // A stage's first time stores the caller's own object; a quicker one is copied into it. With
    // 90 kept, 80 replaces it, 90 doesn't.
    auto& best = times[time->nStageIndex];
    if (!best)
        best = time;
    else if (time->nBestPlayTime < best->nBestPlayTime)
        *best = *time;
}

void BestPlayTimeDatas::SetData(const Ptr<BestPlayTimeData>& sData) {
    KeepQuicker(Datas, sData);
}
void BestPlayTimeHeroDeckDatas::SetData(const Ptr<BestPlayTimeHeroDeckData>& sData) {
    KeepQuicker(Datas, sData);
}
