#pragma once
#include "data/stage/DataStage_AreaBase.h"
#include "state/Datas.h"

/// How a player stands in the towers, which begin anew every month. Months count from 0.
struct TowerStageData : Record {
    int nTowerCurrentMonth = 0;
    int nTowerNormalFloor = 0, nTowerHardFloor = 0;
    int nNextResetTime = 0;  // GMT seconds
    int nTowerCurrentYear = 0;
    int nTowerNormalBestYear = 0, nTowerNormalBestMonth = 0, nTowerNormalBestFloor = 0;
    int nTowerHardBestYear = 0, nTowerHardBestMonth = 0, nTowerHardBestFloor = 0;
    int nTowerHardFloorClearTurn = 0;
    int nTowerHardReward = 0;
    int nPrevTowerHardFloor = 0;        // last month's
    int nTowerHardEnterCount = 0;       // today
    int nTowerHardRewardBestFloor = 0;  // the highest that counts for rewards
    int nTowerHardBestRankingCount = 0, nTowerHardBestRanking = 0;

    /// In that tower; in the normal one for none.
    int GetCurrentFloor(const Ptr<const DataStage_AreaBase::groupData>& sAreaBase) const;
    /// The stage on the next tenth floor of the tower with that area, whose statistics are shown; or 0.
    int FindNextStatStageIndex(int key) const;
};

struct TowerStageDatas : Record {
    OrderedMap<int, Ptr<TowerStageData>> Datas;  // by CSN

    Ptr<TowerStageData> GetData(int key) const { return DataAt(Datas, key); }
};
