#pragma once
#include "data/stage/DataStage_AreaBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/DataStage_StageMonsterGroupBase.h"

// The rows of other tables that a stage leads to. All are empty for an empty stage.

Ptr<const DataStage_AreaBase::groupData> AreaOfStage(const Ptr<const DataStage_StageBase::groupData>& stage);
Ptr<const DataStage_AreaBase::groupData> AreaOfStage(int stageIndex);

/// A stage of the adventure as it is found on the map: "1-7 The Palisade". Others have no number.
std::string NumberedName(const DataStage_StageBase::Row& stage);

/// Rounds count from 1.
Ptr<const DataStage_StageMonsterGroupBase::groupData> MonstersOfRound(
    const Ptr<const DataStage_StageBase::groupData>& stage, int round);
Ptr<const DataStage_StageMonsterGroupBase::groupData> MonstersOfLastRound(
    const Ptr<const DataStage_StageBase::groupData>& stage);
