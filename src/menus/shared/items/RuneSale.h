#pragma once
#include "engine/base/Ptr.h"

#include <functional>

class Component;
struct InventoryData;

/// Sells one of the player's runes; a precious one only when the player says so once more.
void SellRune(Component* owner, const Ptr<InventoryData>& rune, std::function<void()> sent = {});
