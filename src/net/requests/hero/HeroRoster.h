#pragma once
#include <vector>

struct HeroDatas;

/// Heroes leave the player's ranks: for silver, or for the storage and back.
namespace NetworkManager {

inline constexpr int MOST_HEROES_AT_ONCE = 10;
inline constexpr int LEAST_HEROES_AFTER_SALE = 5;

void SendPacket_SellHero(const std::vector<int>& serials);
void SendPacket_UseHeroStorage(bool isIntoStorage, const HeroDatas& heroes);

}  // namespace NetworkManager
