/*
 * Tracks how far the player has come on each line and answers from it which stage is next and
 * which are cleared. Grades and whole sets are turned into single lines and pass through one
 * SetData, which lets a line only move forward.
 */
#include "state/stage/StageClearAreaProgressData.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Describe.h"
#include "state/stage/StageClearGrade.h"

DESCRIBE(StageClearAreaProgressData, nModeAreaIndex, nHighStageIndex, nNotUsedFriendHighStageIndex)
DESCRIBE(StageClearAreaProgressDatas, Datas)
DESCRIBE(MultiUserStageClearAreaProgressDatas, Datas)

static Ptr<const DataStage_StageBase::groupData> HighestStage(const Ptr<StageClearAreaProgressData>& line) {
    return line ? FindRowOf<DataStage_StageBase>(line->nHighStageIndex) : nullptr;
}

void StageClearAreaProgressDatas::SetData(const Ptr<StageClearAreaProgressData>& sData) {
    // Adds an empty entry for a new line. An equal or lower stage index changes nothing; a higher
    // one replaces the whole record.
    auto& line = Datas[sData->nModeAreaIndex];
    if (!line || line->nHighStageIndex < sData->nHighStageIndex) line = sData;
}

void StageClearAreaProgressDatas::SetData(const Ptr<StageClearGrade>& sData) {
    auto stage = RowOf<DataStage_StageBase>(sData->nStageIndex);
    auto area = AreaOfStage(stage);
    if (!area) return;
    auto line = New<StageClearAreaProgressData>();
    bool isAdventure = area->eAreaModeType == AreaModeType::Explore;
    line->nModeAreaIndex = isAdventure ? stage->excelData.difficulty : stage->excelData.area;
    line->nHighStageIndex = sData->nStageIndex;
    SetData(line);
}

void StageClearAreaProgressDatas::SetDatas(const StageClearAreaProgressDatas& dDatas) {
    for (auto& [key, line] : dDatas.Datas) SetData(line);
}

int StageClearAreaProgressDatas::FindNextStageIndex(int key) const {
    // The key serves as area and as line at once, which fits modes whose lines are areas.
    auto area = RowOf<DataStage_AreaBase>(key);
    if (!area) return 0;
    auto highest = HighestStage(GetData(key));
    if (!highest) return area->excelData.start_stage;
    // A `next_stage` of 0 marks the last stage.
    return highest->excelData.next_stage != 0 ? highest->excelData.next_stage : highest->excelData.Index;
}

bool StageClearAreaProgressDatas::CheckClearStage(int nCheckAreaIndex, int nCheckStageIndex) const {
    auto highest = HighestStage(GetData(nCheckAreaIndex));
    if (!highest || !RowOf<DataStage_AreaBase>(nCheckAreaIndex)) return false;
    auto stage = RowOf<DataStage_StageBase>(nCheckStageIndex);
    // Compares places within the area, not indices: with place 8 reached, 8 is cleared and 9 is
    // not. The stage's own area is not checked, so pass one of that area.
    return stage && stage->excelData.stage <= highest->excelData.stage;
}
