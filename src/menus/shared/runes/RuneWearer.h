#pragma once
#include "engine/base/Ptr.h"

class SlotItemCard;
struct HeroData;

/// Puts the hero's face on a card of the kit's `ChosenRune`; without a hero, takes it off.
void ShowRuneWearer(SlotItemCard& card, const Ptr<HeroData>& hero);
