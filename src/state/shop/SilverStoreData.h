#pragma once
#include "state/item/RuneData.h"

/// One slot of the store that sells for silver.
struct SilverStoreData : Record {
    int nID = 0;
    int nItemID = 0, nAmount = 0;
    int nPrice = 0;
    Ptr<RuneData> sRuneData = New<RuneData>();  // when the item is a rune

    Ptr<const DataItem_Item::groupData> sItemBase;
    int nLockMoneyItemID = 0, nLockPrice = 0;  // what opens a slot that is still shut

    void FindBaseData() override;
};

struct SilverStoreDatas : Record {
    int OpenSlot = 0;
    int ResetDate = 0;  // new goods come then, in GMT seconds
    std::vector<Ptr<SilverStoreData>> Datas;

    // Of several with that id, the last.
    Ptr<SilverStoreData> GetData(int nID) const { return LastWith(Datas, &SilverStoreData::nID, nID); }
    void RemoveData(int nID) { std::erase(Datas, GetData(nID)); }
};
