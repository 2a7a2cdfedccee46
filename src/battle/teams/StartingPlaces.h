#pragma once
#include <array>
#include <vector>

#include "data/stage/AreaModeType.h"

/// On which of the map's starting places each hero of the player's deck begins.
namespace StartingPlaces {

using Numbers = std::array<int, 6>;  // by deck slot; from 1, and 0 for none

/// A battle that is continued has those of its first start. Else those that the player has arranged, where
/// he may, and the rest by chance.
Numbers GetRespownPos(AreaModeType areaModeType);

/// Gives free places of the map to the open entries, as far as they go, and appends them to `chosen`.
void LoadRandomRespownPos(Numbers& places, std::vector<int>& chosen);
/// The same with the numbers from 1 to 6, before there is a map.
void LoadRandomRespownPos(Numbers& places);

}  // namespace StartingPlaces
