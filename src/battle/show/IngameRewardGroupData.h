#pragma once
#include "battle/field/PlayerBase.h"

/// What a fallen enemy is seen to drop: its silver in up to three piles, crystals and action points.
struct IngameRewardGroupData {
    int nSilver1 = 0, nSilver2 = 0, nSilver3 = 0, nCrystal = 0, nAP = 0;

    static IngameRewardGroupData Of(int silver, int crystal, int ap);
    int Count() const;  // of its things
    bool operator==(const IngameRewardGroupData&) const = default;
};

/// Shows them; the player's own units drop nothing.
void RewardItemDrop(const Ref<PlayerBase>& unit);
