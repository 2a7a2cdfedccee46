#pragma once
#include <string>

struct InventoryData;

/// What an item says of itself while a finger is on it; empty for one without a row or a name.
std::string TooltipText(const InventoryData& item);
