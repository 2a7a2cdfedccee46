#pragma once
#include <string_view>

#include "data/quest/DataQuest_Achievement.h"

/// Where quests lead.
namespace QuestWays {

/// Closes all popups and goes where the quest can be done, or says why that place is not open yet.
void FollowShortcut(const DataQuest_Achievement::Quest& quest);
void RecommendHeroes(int questIndex);

/// The picture of the part of the game that the quest is about.
std::string_view MarkOf(const DataQuest_Achievement::groupData& quest);

}  // namespace QuestWays
