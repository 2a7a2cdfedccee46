/*
 * Answers two questions from a player's tower record and the area and floor tables: which floor
 * has been reached, and which stage's statistics come next. Both treat the normal and the hard
 * tower apart.
 */
#include "state/stage/TowerStageData.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "engine/base/Describe.h"
#include "state/Defaults.h"

DESCRIBE(TowerStageData, nTowerCurrentMonth, nTowerNormalFloor, nTowerHardFloor, nNextResetTime,
         nTowerCurrentYear, nTowerNormalBestYear, nTowerNormalBestMonth, nTowerNormalBestFloor,
         nTowerHardBestYear, nTowerHardBestMonth, nTowerHardBestFloor, nTowerHardFloorClearTurn,
         nTowerHardReward, nPrevTowerHardFloor, nTowerHardEnterCount, nTowerHardRewardBestFloor,
         nTowerHardBestRankingCount, nTowerHardBestRanking)
DESCRIBE(TowerStageDatas, Datas)

int TowerStageData::GetCurrentFloor(const Ptr<const DataStage_AreaBase::groupData>& sAreaBase) const {
    // A missing area counts as the normal tower, as does a difficulty of 0.
    return sAreaBase && sAreaBase->excelData.difficulty > 0 ? nTowerHardFloor : nTowerNormalFloor;
}

int TowerStageData::FindNextStatStageIndex(int key) const {
    constexpr int NORMAL_TOWER = 50001, LAST_HARD_TOWER = 50003;
    if (key < NORMAL_TOWER || key > LAST_HARD_TOWER) return 0;
    auto area = RowOf<DataStage_AreaBase>(key);
    if (!area) return 0;

    int reached = key == NORMAL_TOWER ? nTowerNormalFloor : nTowerHardFloor;
    // Adding ten before rounding down always leads past the floor reached: 7 gives 17 and then 10,
    // while 10 gives 20. The clamp keeps the result from passing the top.
    int nextTenth = std::clamp(reached + 10, 10, _tagDEFAULT::TOWER_TOP_FLOOR) / 10 * 10;
    auto floor = DataStage_Tower_Floor::Instance()->GetResource(area->excelData.start_stage + nextTenth);
    // A negative month becomes a huge size_t, so the one bounds check below refuses it too.
    auto month = static_cast<size_t>(nTowerCurrentMonth);
    return floor && month < floor->listStageMonsterInfo.size() ? floor->listStageMonsterInfo[month] : 0;
}
