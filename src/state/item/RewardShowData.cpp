/*
 * Registers the fields of the data that a reward popup opens with.
 */
#include "state/item/RewardShowData.h"

#include "engine/base/Describe.h"

DESCRIBE(RewardShowData, LOCAL, sInventoryData, sHeroData, sGetMessage, nFirstItem, nLongEffect,
         bSkipHeroReward, isAutoClose)
