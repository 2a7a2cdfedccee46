#pragma once
#include <functional>

#include "menus/shared/cells/ItemShowData.h"

struct EndGameHeroUnitData;

/// Rewards as the result screens list them: a rune opens its details as long as the player has it, and is
/// marked once it is sold.
namespace RewardCards {

/// Of those that have a row. `isOnlyToSee` is asked on a tap: the rune can then not be sold from its details.
std::vector<Ptr<ItemShowData>> Of(const std::vector<Ptr<InventoryData>>& rewards,
                                  const std::function<bool()>& isOnlyToSee);
void Fill(SlotItemCard& card, const Ptr<ItemShowData>& reward);
bool IsHeldRune(const InventoryData& reward);

Ptr<HeroShowData> HeroOf(const EndGameHeroUnitData& unit);  // as it went into the battle

}  // namespace RewardCards
