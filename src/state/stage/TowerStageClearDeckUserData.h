#pragma once
#include <array>
#include <vector>

#include "state/hero/HeroData.h"
#include "state/stage/BattleReportData.h"

/// How another player cleared a floor of a tower.
struct TowerStageClearDeckUserData : Record {
    int nCSN = 0;
    int nBattleTime = 0;
    int nMonth = 0;
    int nStageIndex = 0;
    int nRemainTurn = 0;
    std::array<Ptr<HeroData>, 5> aHeroData;  // the leader first; a serial below 1 is an empty slot
    Ptr<BattleReportData> battleReportData = New<BattleReportData>();

    TowerStageClearDeckUserData();
};
struct TowerStageClearDeckUserDatas : Record {
    std::vector<Ptr<TowerStageClearDeckUserData>> Datas;
};
