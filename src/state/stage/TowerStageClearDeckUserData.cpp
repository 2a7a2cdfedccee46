/*
 * A new record gets a HeroData of its own in each hero slot, so none starts as null.
 */
#include "state/stage/TowerStageClearDeckUserData.h"

#include "engine/base/Describe.h"

DESCRIBE(TowerStageClearDeckUserData, nCSN, nBattleTime, nMonth, nStageIndex, nRemainTurn, aHeroData,
         battleReportData)
DESCRIBE(TowerStageClearDeckUserDatas, Datas)

TowerStageClearDeckUserData::TowerStageClearDeckUserData() {
    for (auto& hero : aHeroData) hero = New<HeroData>();
}
