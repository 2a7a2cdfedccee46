#pragma once
#include "data/main/heroes/DataMain_HeroMix.h"
#include "net/requests/hero/HeroMix.h"

struct HeroShowData;

namespace HeroMix {

using Node = Ptr<const DataMain_HeroMix::groupData>;

Node NodeOf(int group, int node);                    // empty when the recipe has none there
std::vector<Node> MaterialsOf(int group, int node);  // those that it has

/// What a node asks for, as its card shows it: awakened, with the stars that are needed.
Ptr<HeroShowData> WantedHero(const Node& material);

// For how many materials of that node the player has a hero of the kind; and one that can go into the mix.
int CountOwned(int group, int node);
int CountReady(int group, int node);

}  // namespace HeroMix
