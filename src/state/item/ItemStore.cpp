/*
 * Defines the shared records of items: the player's inventory, the item last used, and rewards of
 * several modes.
 */
#include "state/item/ItemStore.h"

#include "state/item/InventoryData.h"
#include "state/item/RuneUpgradeData.h"

namespace UserData {

// The true makes this the inventory whose changes also reach balances, tickets and counters; the
// other inventory records here are made without it.
UserRecord<InventoryDatas> dInventoryDatas([] { return New<InventoryDatas>(true); });
UserRecord<InventoryData> m_LastUseInventoryData;
UserRecord<RuneOptionResetData> sRuneOptionResetData;

UserRecord<InventoryDatas> m_mTowerStageRewardInventoryDatas;
StoredRecord<InventoryDatas> m_mArenaWeekRewardInventoryDatas;
UserRecord<RepeatWarListInventoryDatas> lRepeatWarRewardDatas;
StoredRecord<ListInventoryDatas> lAddThrowEventRewardInventoryDatas;
UserRecord<ListInventoryDatas> lArenaAllClearRewardDatas;

}  // namespace UserData
