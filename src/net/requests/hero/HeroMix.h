#pragma once
#include <vector>

/// Four heroes become one. The recipes of a group are a tree: node 1 is made of the nodes 2 to 5, node 2 of 6
/// to 9, and so on.
namespace HeroMix {

inline constexpr int MATERIALS = 4, RECIPES = 5;

/// The first of the nodes that this one is made of; 0 for one that is only a material.
constexpr int GetStartSlot(int node) {
    return node >= 1 && node <= RECIPES ? MATERIALS * node - 2 : 0;
}

int FeeOf(int node);  // silver

}  // namespace HeroMix

namespace NetworkManager {

/// The reply presents the new hero.
void SendPacket_HeroMix(int group, int node, const std::vector<int>& serials);

}  // namespace NetworkManager
