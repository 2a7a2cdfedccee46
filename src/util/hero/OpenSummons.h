#pragma once
#include <optional>

#include "util/hero/SummonRules.h"

// Which summons may invite the player. One that is still locked never does.

/// Whether it waits for the stage that opens the summons of the store.
bool IsSummonLocked(const SummonRules::Summon& summon);
bool IsItemSummonOpen();

bool IsSummonOnOffer(const SummonRules::Summon& summon);  // the list has it

std::optional<int> FreeSummonsLeft(int drawID);  // none without an event that gives them
bool HasFreeHeroSummon();                        // of any kind
bool HasFreeItemSummon();                        // that of the week
