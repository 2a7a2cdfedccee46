#pragma once
#include "data/Table.h"
#include "data/quest/QuestType.h"

namespace StructResource {

struct stDataQuest_MainQuest : stResDataClone {
    int Season = 0;         // _tagMAINQUEST_SEASON
    int Act = 0, Step = 0;  // from 1
    int isHeroReward = 0;   // the item's system_efx_param1 is the hero
    int rewardItem = 0, Count = 0;
    int Reward_Name = 0, Reward_Desc = 0;  // numbers of texts
    int QuestIndex1 = 0, QuestIndex2 = 0, QuestIndex3 = 0, QuestIndex4 = 0, QuestIndex5 = 0, QuestIndex6 = 0;

    std::vector<int> Quests() const;  // those of the six that it has
};

}  // namespace StructResource

/// The main quest: seasons, their acts, and steps of up to six quests.
class DataQuest_MainQuest
    : public ItemData__BaseRes<StructResource::stDataQuest_MainQuest, DataQuest_MainQuest, int, int, int> {
public:
    int GetLastAct(int nSeason);  // 0 when there is no such season
};
