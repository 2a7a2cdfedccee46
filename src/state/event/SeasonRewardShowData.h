// What the popups that tell of a past season are opened with, followed by a `CallbackValue<>` to call when
// they close.
#pragma once
#include "state/item/InventoryData.h"

/// Of ZiVuriPopup_Arena_WeekReward.
struct ArenaWeekRewardShowData : Record {
    Ptr<InventoryData> sInventoryData1 = New<InventoryData>();
    Ptr<InventoryData> sInventoryData2 = New<InventoryData>();
    Ptr<InventoryData> sInventoryData3 = New<InventoryData>();
    int nArenaPoint = 0, nRank = 0, nMatserGradeRatio = 0;
};

/// Of ZiVuriPopup_TowerStageSeasonReward.
struct TowerSeasonRewardShowData : Record {
    Ptr<InventoryData> sInventoryData1 = New<InventoryData>();
    Ptr<InventoryData> sInventoryData2 = New<InventoryData>();
    int nFloor = 0, nRank = 0, nRatio = 0;
};
