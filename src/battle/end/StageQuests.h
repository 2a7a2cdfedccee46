#pragma once

struct BattleRewards;

namespace StageQuests {

/// Counts the result of a stage for the player's quests, after all of the reply has been taken over.
void Count(BattleRewards& rewards);

}  // namespace StageQuests
