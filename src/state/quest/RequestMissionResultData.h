#pragma once
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/quest/RequestMissionData.h"

/// What a party has brought back from a request.
struct RequestMissionResultData : Record {
    int nSlot = 0;
    Ptr<ListInventoryDatas> lResultRewardInventoryDatas = New<ListInventoryDatas>();
    Ptr<ListInventoryDatas> lResultBigRewardInventoryDatas = New<ListInventoryDatas>();
    Ptr<HeroDatas> mHeroDatas = New<HeroDatas>();     // the party, with what it has learned
    Ptr<HeroDatas> mAddHeroDatas = New<HeroDatas>();  // among the rewards
    Ptr<RequestMissionData> sCompleteRequestMissionData = New<RequestMissionData>();
    Ptr<RequestMissionData> sNewRequestMissionData = New<RequestMissionData>();  // the slot's next offer

    Ptr<HeroDatas> mPrevHeroDatas = New<HeroDatas>();  // copies of the party as it left
};

struct RequestMissionResultDatas : Record {
    OrderedMap<int, Ptr<RequestMissionResultData>> Datas;  // by slot

    Ptr<RequestMissionResultData> GetData(int key) const { return DataAt(Datas, key); }
    void SetData(const Ptr<RequestMissionResultData>& sData);  // not one without a slot
};
