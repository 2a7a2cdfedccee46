#pragma once

struct InventoryData;

/// Whether the runes or heroes that so many uses of the item bring find room; if not, the player is told.
bool HasRoomToUse(int itemID, int uses);

/// Has so many things made of the pieces. False when pieces or room are lacking; the player is told.
bool Craft(const InventoryData& pieces, int count);
