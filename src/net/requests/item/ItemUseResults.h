#pragma once
#include "data/item/ItemEffect.h"

class InPacket;
struct InventoryData;

namespace NetworkManager {

/// Reads what follows the used item in the reply, gives it to the player, and shows it.
using ItemUseResult = void (*)(InPacket& iPacket, const InventoryData& used);
ItemUseResult ResultOfUsing(_tagSYSTEMEFFECT kind);  // null for a kind that the client does not know

}  // namespace NetworkManager
