#pragma once
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/StageClearGrade.h"

/// What the server's answer to a result has brought, for the screen that shows it.
struct BattleRewards : Counted {
    Ptr<BattleResultData> sBattleResultData = New<BattleResultData>();
    Ptr<ListInventoryDatas> lListIngameDropRewardDatas = New<ListInventoryDatas>();
    Ptr<ListInventoryDatas> lListStageResultRewardDatas = New<ListInventoryDatas>();
    Ptr<HeroDatas> dAddHeroDatas = New<HeroDatas>();
    Ptr<ListInventoryDatas> lListFirstClearRewardDatas = New<ListInventoryDatas>();
    Ptr<HeroDatas> dFirstClearRewardAddHeroDatas = New<HeroDatas>();
    Ptr<StageClearGrade> sStageClearGrade = New<StageClearGrade>();
    bool bLevelUp = false;
    bool bStageMissionClear = false;  // more stars than ever before
    int m_nRewardArenaStar = 0;
};

/// Opens the result screen; after new stars in the adventure, behind the popup that shows those.
void GoBattleResult(const Ptr<BattleRewards>& rewards);
