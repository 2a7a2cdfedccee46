#pragma once
#include <string>
#include <vector>

#include "util/hero/SummonRules.h"

/// An outcome of the item summon as the player reads it: runes of one rarity are one, and so are gems of one
/// kind and level.
struct ItemRate {
    std::string name, icon;
    int amount = 1;
    float percent = 0;
};

std::vector<ItemRate> ItemRatesOf(const SummonRules::GradeLine& line);
