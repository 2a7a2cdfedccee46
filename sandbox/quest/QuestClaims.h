#pragma once
#include <optional>

#include "data/quest/DataQuest_Achievement.h"

class Account;
struct InventoryDatas;

/// A quest is earned when its counter has reached what it requires. A feature whose quests go by something
/// else says so, in its own file; of all other quests it says nothing. What a claim takes from the player, it
/// pays and adds to `costs`.
///
///     CLAIM_RULE(Stars) {
///         if (quest.Type() != _tagQUESTTYPE::STAGE_QUEST) return {};
///         return StarsInArea(player, quest.excelData.value0) >= quest.excelData.require;
///     }
#define CLAIM_RULE(Name)                                                                       \
    static QuestClaims::Rule ClaimRule_##Name;                                                 \
    static const bool s_claimRule_##Name = QuestClaims::AddRule(ClaimRule_##Name);             \
    static std::optional<bool> ClaimRule_##Name([[maybe_unused]] Account& player,              \
                                                const DataQuest_Achievement::groupData& quest, \
                                                [[maybe_unused]] InventoryDatas& costs)

namespace QuestClaims {

using Rule = std::optional<bool>(Account& player, const DataQuest_Achievement::groupData& quest,
                                 InventoryDatas& costs);
bool AddRule(Rule* rule);

/// Whether it is the turn of the quest, and its counter has reached what it requires.
bool IsReached(Account& player, const DataQuest_Achievement::groupData& quest);
/// Files a quest as claimed, without its rewards: for samples and tests.
void Finish(Account& player, const DataQuest_Achievement::groupData& quest);

}  // namespace QuestClaims
