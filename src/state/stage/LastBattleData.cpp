/*
 * Registers the fields of the unfinished battle, with isContinueGame listed after LOCAL.
 */
#include "state/stage/LastBattleData.h"

#include "engine/base/Describe.h"

DESCRIBE(LastBattleData, StageIndex, DungeonSN, sLastDeckData, RewardCrystal, RewardAP, nParam1, LOCAL,
         isContinueGame)
