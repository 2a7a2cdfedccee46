#pragma once
#include "data/quest/DataQuest_Achievement.h"
#include "sandbox/item/Grant.h"

/// Closes the player's challenge mission of that quest, and says what it is to pay. Refuses one that was not
/// dealt, is closed, or is not done yet.
Prize CloseMission(Account& player, const DataQuest_Achievement::groupData& quest);
