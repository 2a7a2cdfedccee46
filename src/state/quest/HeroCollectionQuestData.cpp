/*
 * Registers the fields that record claimed hero collection rewards.
 */
#include "state/quest/HeroCollectionQuestData.h"

#include "engine/base/Describe.h"

DESCRIBE(HeroCollectionQuestData, nCollectionID, aComplete)
DESCRIBE(HeroCollectionQuestDatas, Datas)
