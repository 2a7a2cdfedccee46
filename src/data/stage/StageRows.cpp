/*
 * Follows the indexes in a stage's row to its area and, by way of the round table, to its enemies.
 * An empty row along the way gives an empty result.
 */
#include "data/stage/StageRows.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "engine/base/Format.h"

Ptr<const DataStage_AreaBase::groupData> AreaOfStage(const Ptr<const DataStage_StageBase::groupData>& stage) {
    return stage ? FindRowOf<DataStage_AreaBase>(stage->excelData.area) : nullptr;
}

Ptr<const DataStage_AreaBase::groupData> AreaOfStage(int stageIndex) {
    return AreaOfStage(RowOf<DataStage_StageBase>(stageIndex));
}

std::string NumberedName(const DataStage_StageBase::Row& stage) {
    auto area = FindRowOf<DataStage_AreaBase>(stage.area);
    // The area decides whether there is a number; without an area row the plain name is returned.
    if (!area || area->eAreaModeType != AreaModeType::Explore) return stage.stagename;
    return Format("{0}-{1} {2}", area->excelData.ui_area_id, stage.stage, stage.stagename);
}

Ptr<const DataStage_StageMonsterGroupBase::groupData> MonstersOfRound(
    const Ptr<const DataStage_StageBase::groupData>& stage, int round) {
    if (!stage) return {};
    // GetResource raises a round below 1 to 1, so round 0 gives the enemies of the first.
    auto row = DataStage_Roundgroup::Instance()->GetResource(stage->excelData.roundgroup_id, round);
    return row ? RowOf<DataStage_StageMonsterGroupBase>(row->excelData.monstergroup_id) : nullptr;
}

Ptr<const DataStage_StageMonsterGroupBase::groupData> MonstersOfLastRound(
    const Ptr<const DataStage_StageBase::groupData>& stage) {
    // The number of rounds serves as the number of the last one, since they count from 1.
    return stage ? MonstersOfRound(stage, stage->excelData.roundgroup_vol) : nullptr;
}
