#pragma once
#include "data/stage/DataStage_AreaBase.h"
#include "engine/objects/Value.h"

/// The ways from a result back into the menus. Each closes all popups, and takes the result screen's place.
namespace ResultExits {

using Area = DataStage_AreaBase::groupData;

/// True when the day has changed; a message then leads home. A run of battles is not held up by it.
bool IsNewDay();

void ToHome();
void ToWorldMap();  // which looks for what has opened
void ToStageList(const Area& area);
void ToTeam(const Area& area, int nStageIndex, int nRID);  // the start popup, over the world map
void ToTowerStages();
void ToGuildDungeon();
void ToGuildWar();
void ToGuildRaid();
void ToBossRaid(int nAreaIndex);  // the boss of that area; with 0, all of them
void ToArena(const Value& data = {});

}  // namespace ResultExits
