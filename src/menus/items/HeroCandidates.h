#pragma once
#include <vector>

struct HeroSelectScoreDatas;
struct InventoryData;

/// A hero whom the player may choose.
struct ItemHeroSelectData {
    int nHeroID = 0, nItemID = 0;
    int nSelectID = 0;         // what the server is told
    float percent = 0;         // of all players' choices
    bool isFavourite = false;  // has one of the three highest counts
};
using HeroCandidates = std::vector<ItemHeroSelectData>;

HeroCandidates CandidatesOfBox(const InventoryData& box,
                               const HeroSelectScoreDatas& scores);  // the most chosen first
HeroCandidates CandidatesOfMonthlyChoice();
HeroCandidates CandidatesOfSpiritChoice(int stars);
