/*
 * Files what a party brought back under its slot; a result whose nSlot is still 0 is dropped, so
 * no entry has the key 0.
 */
#include "state/quest/RequestMissionResultData.h"

#include "engine/base/Describe.h"

DESCRIBE(RequestMissionResultData, nSlot, lResultRewardInventoryDatas, lResultBigRewardInventoryDatas,
         mHeroDatas, mAddHeroDatas, sCompleteRequestMissionData, sNewRequestMissionData, LOCAL,
         mPrevHeroDatas)
DESCRIBE(RequestMissionResultDatas, Datas)

void RequestMissionResultDatas::SetData(const Ptr<RequestMissionResultData>& sData) {
    if (sData->nSlot > 0) Datas.Set(sData->nSlot, sData);
}
