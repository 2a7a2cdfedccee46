#pragma once
#include "util/hero/SummonRules.h"

// Which summons may invite the player. One that is still locked never does.

/// Whether it waits for the stage that opens the summons of the store.
bool IsSummonLocked(const SummonRules::Summon& summon);
bool IsItemSummonOpen();

bool HasFreeHeroSummon();  // an event gives it
bool HasFreeItemSummon();  // that of the week
