#pragma once
#include "data/stage/DataStage_AreaBase.h"

struct BattleRewards;
struct InventoryData;

/// What a won stage changes in the player's progress, beyond what the server says itself.
namespace StageProgress {

/// Stars, floors, best time, and what the world map will announce as new. `areaBefore` was the highest area.
void NoteWin(BattleRewards& rewards, int areaBefore);
/// Whether all stages of that place of the adventure have three stars at that difficulty.
bool GetModeAllClear(const DataStage_AreaBase::groupData& sAreaBase, int nGrade);

/// While battles are repeated it is listed among what they have brought, and may count towards their goal.
void AddToRepeatRun(const InventoryData& item, bool countsForGoal);

}  // namespace StageProgress
