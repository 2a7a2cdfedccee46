#pragma once
#include "engine/base/Ptr.h"

#include <functional>
#include <vector>

class Component;
struct InventoryData;
struct RuneData;

/// By its stars or by what has been put into it: such a rune is only given up when the player says so twice.
bool IsPrecious(const RuneData& rune);

/// Sells one of the player's runes; a precious one only when the player says so once more.
void SellRune(Component* owner, const Ptr<InventoryData>& rune, std::function<void()> sent = {});
/// Asks first, with its price; a locked one is refused.
void OfferRune(Component* owner, const Ptr<InventoryData>& rune);
/// The same for several in one request; without any, it says so.
void OfferRunes(Component* owner, const std::vector<Ptr<InventoryData>>& runes);
int RefundOf(const std::vector<Ptr<InventoryData>>& runes);
