/*
 * Links each slot's item to its table row and keeps the shops by id.
 */
#include "state/shop/AncientShopData.h"

#include "data/RowOf.h"
#include "engine/base/Describe.h"

DESCRIBE(AncientShopData, nSlot, nItemID, nAmount, nPrice, nResouceItemID, sRuneData, LOCAL, sItemBase)
DESCRIBE(AncientShopDatas, nAncientShopID, nResetCount, nResetDate, Datas)
DESCRIBE(AncientShopGroupDatas, Datas)

void AncientShopData::FindBaseData() {
    sItemBase = RowOf<DataItem_Item>(nItemID);
}

void AncientShopGroupDatas::SetData(const Ptr<AncientShopDatas>& sData) {
    // An id of 0 is that of an unfilled record, which must not become a shop.
    if (sData->nAncientShopID != 0) KeyedDatas::SetData(sData);
}
