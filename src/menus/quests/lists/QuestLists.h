#pragma once
#include <vector>

#include "data/quest/DataQuest_Achievement.h"
#include "state/quest/QuestData.h"

/// What the lists of daily, one-time and guild quests and of challenge missions hold, and what can be claimed
/// of them.
namespace QuestLists {

using Rows = std::vector<Ptr<QuestData>>;
enum SubTab { ARENA, BOSS_RAID };  // of the challenge missions

/// The quest as a `SlotQuestCard` takes it, with the player's count and its state.
Ptr<QuestData> RowFor(const DataQuest_Achievement::groupData& quest);

/// Those that can be claimed first, claimed ones last; claimed one-time quests not at all.
Rows Listed(_tagQUESTTYPE type);
/// The open ones: those that can be claimed first, then the newest.
Rows Missions(int subTab);

/// What one request may claim of a list: its quests with the successors that are reached as well, and then
/// the steps of its clear rate that these claims reach.
std::vector<int> GetClearQuestList(_tagQUESTTYPE type);

/// How many quests of a list were claimed, and the three rewards for that which are in view.
struct ClearRate {
    int count = 0;
    int from = 0;  // what the step before them requires
    std::vector<DataQuest_Achievement::Quest> steps;
    bool hasMore = false;
};
ClearRate ClearRateOf(_tagQUESTTYPE type);

}  // namespace QuestLists
