#pragma once
#include "state/item/RuneData.h"

/// One slot of an ancient shop.
struct AncientShopData : Record {
    int nSlot = 0;
    int nItemID = 0, nAmount = 0;
    int nPrice = 0, nResouceItemID = 0;         // how much of which item it costs
    Ptr<RuneData> sRuneData = New<RuneData>();  // when the item is a rune

    Ptr<const DataItem_Item::groupData> sItemBase;

    void FindBaseData() override;
};

/// One such shop.
struct AncientShopDatas : Record {
    int nAncientShopID = 0;
    int nResetCount = 0;  // how often the player has asked for new goods
    int nResetDate = 0;   // they come by themselves then, in GMT seconds
    std::vector<Ptr<AncientShopData>> Datas;

    Ptr<AncientShopData> GetData(int nSlot) const { return FirstWith(Datas, &AncientShopData::nSlot, nSlot); }
};

struct AncientShopGroupDatas : KeyedDatas<AncientShopDatas, &AncientShopDatas::nAncientShopID> {
    void SetData(const Ptr<AncientShopDatas>& sData);  // not one without an id
};
