// What the popups that tell of a past season are opened with, followed by a NextPopup.
#pragma once
#include <functional>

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

/// What a popup does when it has closed.
struct NextPopup : Record {
    std::function<void()> Open;
};
