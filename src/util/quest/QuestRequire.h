#pragma once
#include "data/quest/DataQuest_Achievement.h"

namespace UtilFunction {

/// How often a quest's action must be done: a challenge mission has a count of the player's own.
int GetQuestRequire(const DataQuest_Achievement::Quest& sQuestBase);

}  // namespace UtilFunction
