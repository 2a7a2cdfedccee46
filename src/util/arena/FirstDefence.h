#pragma once
#include "state/hero/DeckData.h"
#include "state/hero/HeroData.h"

/// The team that has opened the arena defends the player there, until he chooses another. For a hero whom it
/// had borrowed stands the best of his own who is free. Both sides go by this.
Ptr<DeckData> FirstArenaDefence(const DeckData& winners, const OrderedMap<int, Ptr<HeroData>>& heroes);
