#pragma once
#include "state/hero/HeroData.h"
#include "state/item/InventoryData.h"
#include "state/quest/QuestData.h"

/// What the server answers for one claimed quest.
struct QuestRewardData : Record {
    Ptr<QuestData> questData = New<QuestData>();
    Ptr<QuestValueData> questValueData = New<QuestValueData>();  // after the claim
    int nAddItemID = 0;
    Ptr<HeroDatas> dAddHeroDatas = New<HeroDatas>();  // when that item stands for heroes
    Ptr<InventoryData> sAddInventoryData = New<InventoryData>();
    Ptr<InventoryDatas> dSubRewardData = New<InventoryDatas>();
};

struct QuestRewardDatas : Record {
    OrderedMap<int, Ptr<QuestRewardData>> Datas;  // by quest
};
