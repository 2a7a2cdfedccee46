#pragma once
#include "data/quest/DataQuest_Achievement.h"
#include "state/quest/QuestData.h"

/// How far the player has counted for that quest; it may be beyond what the quest requires.
int ProgressOf(const DataQuest_Achievement::groupData& quest);

/// FINISH when its reward was taken, CLEAR when it can be, else PROGRESS.
_tagQUESTSTATUS StatusOf(const DataQuest_Achievement::groupData& quest);
_tagQUESTSTATUS StatusOf(const DataQuest_Achievement::groupData& quest, int progress);  // by stars, floors …
