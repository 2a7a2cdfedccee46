#pragma once

struct InventoryData;

/// Whether there is room for what `nUseCount` uses of an item would add. True when there is not: then the
/// player has been told, and the request must not be sent. `nAddCount` is what one use adds; for runes and
/// heroes it counts only where there is no such item.
namespace UtilFunction {

bool CheckMaxRuneInventory(int ItemID, int nAddCount, int nUseCount);
bool HasRoomForARune();                                                       // tells nobody
bool CheckMaxRuneAmplifyInventory(int ItemID, int nAddCount, int nUseCount);  // gems of both kinds
bool CheckMaxHeroInventory(int ItemID, int nAddCount, int nUseCount);         // offers more room
bool CheckMaxInventoryForGift(int ItemID, int nAmount);  // a gift or a purchase of any of these

/// The silver that the next extension costs a player with room for so many heroes.
int HeroSlotPrice(int nSlots);
int HeroStoragePrice(int nSlots);  // the same for the storage, which has none until it is opened

/// False for a gem that amplifies or converts.
bool IsSkipRuneAmplifyFilterData(const InventoryData& invenData);

}  // namespace UtilFunction
