/*
 * Declares the steps of the main quest, keyed by season, act and step: 1, 2, 3 gives
 * "001_002_003". It also gathers the quests of a step and finds a season's last act.
 */
#include "data/quest/DataQuest_MainQuest.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_MainQuest, Season, Act, Step, isHeroReward, rewardItem, Count, Reward_Name, Reward_Desc,
         QuestIndex1, QuestIndex2, QuestIndex3, QuestIndex4, QuestIndex5, QuestIndex6)
}

TABLE(DataQuest_MainQuest)
    .Key("Season, Act, Step", "{0:D3}_{1:D3}_{2:D3}")
    .Refers("rewardItem", "DataItem_Item")
    .Refers("QuestIndex{1-6}", "DataQuest_Achievement")
    .RefersToTexts("Reward_Name, Reward_Desc");

std::vector<int> StructResource::stDataQuest_MainQuest::Quests() const {
    std::vector<int> quests{QuestIndex1, QuestIndex2, QuestIndex3, QuestIndex4, QuestIndex5, QuestIndex6};
    // Unused columns drop out and the rest move up: 101, 0, 103, 0, 0, 0 becomes {101, 103}, so a
    // place in the result is not the column's number.
    std::erase_if(quests, [](int index) { return index < 1; });
    return quests;
}

int DataQuest_MainQuest::GetLastAct(int nSeason) {
    int last = 0;
    for (auto& step : GetResEnumerator())
        if (step.excelData.Season == nSeason) last = std::max(last, step.excelData.Act);
    return last;
}
