/*
 * Names the fields of both reward records, nested records included, for DESCRIBE.
 */
#include "state/quest/QuestRewardData.h"

#include "engine/base/Describe.h"

DESCRIBE(QuestRewardData, questData, questValueData, nAddItemID, dAddHeroDatas, sAddInventoryData,
         dSubRewardData)
DESCRIBE(QuestRewardDatas, Datas)
