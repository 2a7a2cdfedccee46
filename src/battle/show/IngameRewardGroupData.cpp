/*
 * Splits the reward of a fallen enemy into things to show, then plays one group effect for several
 * things or a single effect for one. No reward is granted here.
 */
#include "battle/show/IngameRewardGroupData.h"

#include "battle/show/StrikeCues.h"

IngameRewardGroupData IngameRewardGroupData::Of(int silver, int crystal, int ap) {
    constexpr int ONE_PILE = 150;
    IngameRewardGroupData group{.nCrystal = std::max(crystal, 0), .nAP = std::max(ap, 0)};
    // The piles add up to the silver, the last taking the remainder: 301 gives 100, 100 and 101,
    // while 151 gives 75 and 76. Up to 150 stays one pile, and a negative amount counts as 0.
    if (silver > 2 * ONE_PILE) {
        group.nSilver1 = group.nSilver2 = silver / 3;
        group.nSilver3 = silver - 2 * (silver / 3);
    } else if (silver > ONE_PILE) {
        group.nSilver1 = silver / 2;
        group.nSilver2 = silver - silver / 2;
    } else {
        group.nSilver1 = std::max(silver, 0);
    }
    return group;
}

int IngameRewardGroupData::Count() const {
    return (nSilver1 > 0) + (nSilver2 > 0) + (nSilver3 > 0) + (nCrystal > 0) + (nAP > 0);
}

void RewardItemDrop(const Ref<PlayerBase>& unit) {
    constexpr float DELAY = 0.6f;
    if (unit->m_bPlayerTeam) return;
    auto drop = IngameRewardGroupData::Of(unit->m_nMonsterRewardSilver, unit->m_nMonsterRewardCristal,
                                          unit->m_nMonsterRewardAP);
    if (drop.Count() > 1) return g_Strike->showResouceGroupEffect(DELAY, "ItemDrop_Group", unit, drop);
    // At most one thing is left here, so any silver lies wholly in the first pile.
    if (drop.nSilver1 > 0)
        g_Strike->showResouceEffect(DELAY, "ItemDrop_Coin", unit, drop.nSilver1, "DROP_coin");
    if (drop.nAP > 0) g_Strike->showResouceEffect(DELAY, "ItemDrop_AP", unit, drop.nAP, "DROP_ap");
    if (drop.nCrystal > 0)
        g_Strike->showResouceEffect(DELAY, "ItemDrop_Cash", unit, drop.nCrystal, "DROP_crystal");
}
