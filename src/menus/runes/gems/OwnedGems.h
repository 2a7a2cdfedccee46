#pragma once
#include "state/item/InventoryData.h"
#include "util/item/RuneGems.h"

/// The player's stacks of gems, in the order of the inventory. None: of both kinds; set 0: of all sets.
std::vector<Ptr<InventoryData>> OwnedGems(eRuneWorkType work = eRuneWorkType::None, int set = 0);
