#pragma once
#include "battle/end/BattleRewards.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_Tower_Floor.h"
#include "state/arena/ArenaReportData.h"
#include "state/stage/BattleReportData.h"

/// All that the result screen knows of its battle. Its parts share one.
struct BattleOutcome : BattleRewards {
    Ptr<ArenaReportData> m_sArenaReportData = New<ArenaReportData>();
    Ptr<BattleReportData> m_sBattleReportData = New<BattleReportData>();

    // New heroes as entries of a list of rewards.
    std::vector<Ptr<InventoryData>> m_lHeroRewardInventory, m_lFirstClearHeroRewardInventory;

    Ptr<const DataStage_StageBase::groupData> stage;
    Ptr<const DataStage_AreaBase::groupData> area;  // empty without a stage

    bool m_bMaxHeroLevelUp = false;     // a hero has reached its highest level in this battle
    bool m_bAllMaxlHeroLevelUp = true;  // none of the player's team can rise any more
    int m_nRepeatWarCheckOpenRiftDungeon = 0, m_nRepeatWarCheckOpenRiftRID = 0;  // found during a run

    /// Finds the rows, and puts what a first clear gave and the new heroes before the stage's rewards.
    void Prepare();

    bool IsWin() const { return sBattleResultData->eResult == _tagGAME_RESULT_TYPE::WIN; }
    int StageIndex() const { return sBattleResultData->nStageIndex; }
    int RID() const { return sBattleResultData->nRID; }
    AreaModeType Mode() const { return area ? area->eAreaModeType : AreaModeType::None; }
    bool HasLastPage() const;  // the result screen ends with the rewards and a choice of how to go on
    bool IsTower() const { return Mode() == AreaModeType::TowerDungeon; }
    Ptr<const DataStage_Tower_Floor::groupData> Floor() const;  // empty outside the towers

    std::string Title() const;
    Ptr<HeroData> OwnHero(const EndGameHeroUnitData& unit) const;  // empty for a friend's, and for none
    /// The player's side, those who have dealt the most damage first.
    std::vector<Ptr<HeroReportData>> ByDamage() const;
    /// The reward that its popup stages: the first that is no currency and no fairy. Empty when there is
    /// none.
    Value BestOf(const ListInventoryDatas& rewards) const;
};

int AmountOfItem(const ListInventoryDatas& rewards, int itemID);
