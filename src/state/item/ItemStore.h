#pragma once
#include "state/Stored.h"

struct InventoryData;
struct InventoryDatas;
struct ListInventoryDatas;
struct RepeatWarListInventoryDatas;
struct RuneOptionResetData;

namespace UserData {

extern UserRecord<InventoryDatas> dInventoryDatas;
/// What was last bought, or is being used while a popup asks how. Its ItemID is 0 when there is nothing.
extern UserRecord<InventoryData> m_LastUseInventoryData;
extern UserRecord<RuneOptionResetData> sRuneOptionResetData;

// Rewards that wait to be shown.
extern UserRecord<InventoryDatas> m_mTowerStageRewardInventoryDatas;
extern StoredRecord<InventoryDatas> m_mArenaWeekRewardInventoryDatas;
extern UserRecord<RepeatWarListInventoryDatas> lRepeatWarRewardDatas;
extern StoredRecord<ListInventoryDatas> lAddThrowEventRewardInventoryDatas;
extern UserRecord<ListInventoryDatas> lArenaAllClearRewardDatas;

}  // namespace UserData
