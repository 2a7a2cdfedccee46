/*
 * Fills a store slot's item row from nItemID; run FindBaseData again whenever that id changes, or
 * sItemBase goes stale.
 */
#include "state/shop/SilverStoreData.h"

#include "data/RowOf.h"
#include "engine/base/Describe.h"

DESCRIBE(SilverStoreData, nID, nItemID, nAmount, nPrice, sRuneData, LOCAL, sItemBase, nLockMoneyItemID,
         nLockPrice)
DESCRIBE(SilverStoreDatas, OpenSlot, ResetDate, Datas)

void SilverStoreData::FindBaseData() {
    sItemBase = RowOf<DataItem_Item>(nItemID);
}
