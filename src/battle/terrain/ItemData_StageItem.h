#pragma once
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageTile.h"
#include "data/theme/DataTheme_MapTheme.h"

class InGameMapHurdle;

/// The map of one stage: it finds out which one that is, reads its file, and for a battle has it built below
/// its object. Screens that only draw a plan of it add one to themselves:
///
///     item->stageIndex = stage;
///     item->FindStageData(false);
///     for (auto& tile : item->listMapItemData) …
class ItemData_StageItem
    : public ItemData__BaseRes<StructResource::stResData_StageItem, ItemData_StageItem, int, int> {
public:
    using groupData = StageTile;
    using eMapObjType = ::eMapObjType;

    // Set these first. A map or a theme below 1 is taken from the stage's round.
    int stageIndex = -1;
    std::string stageRoundId;  // the key of the round's row
    int stageMapId = -1, stageMapTheme = -1;

    Ptr<const DataStage_StageBase::groupData> tableStageBase;
    Ptr<const DataTheme_MapTheme::groupData> tableMapTheme;
    std::vector<Ptr<const StageTile>> listMapItemData;  // `GetResource(column, row)` finds one
    Ref<InGameMapHurdle> mapStageHurdle;                // what was built

    /// Whatever goes wrong ends in the log.
    void FindStageData(bool isMakeStageHurdle);
    /// False when the stage has no map.
    bool FindStageTable(int groupId);
    void Read_StageData(bool isMakeStageHurdle);
    void Make_MapHurdle();

    void OnCreate() override;

protected:
    std::string_view File() const override;

private:
    void FindMapOfRound();
};
