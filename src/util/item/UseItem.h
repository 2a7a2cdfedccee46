#pragma once
#include <string>

#include "state/Stored.h"

struct InventoryData;

enum class _tagUSETYPE { USE, SELL };  // what ZiVuriPopup_ItemUse is opened for

/// Action points are offered again and again until there are enough for the series of battles or the training
/// that was chosen.
namespace NetworkManager {
extern StoredValue<int> autoWarCnt;         // those that it needs
extern StoredValue<bool> isPurchaseInShop;  // offer no more
}  // namespace NetworkManager

namespace UtilFunction {

/// As a request names so much of a stack.
Ptr<InventoryData> SomeOf(const InventoryData& stack, int amount);
bool IsEnergyPotion(const InventoryData& item);

/// Uses the item, after asking what has to be asked for one of its kind.
void UseFromInventory(const Ptr<InventoryData>& stack);
/// The same for what has just been bought as the product `nShopID`. A package opens at once, and what cannot
/// be used flies to the inventory.
void OpenUseItemPopup(const Ptr<InventoryData>& sInventoryData, int nShopID = 0);
void OpenSelectHeroPopup(const Ptr<InventoryData>& sInventoryData);  // whom it promotes
void OpenSelectHeroPopup_Awaken(const Ptr<InventoryData>& sInventoryData);

// The answers of these popups. They use one of `UserData::m_LastUseInventoryData`.
void CallbackHandlerSelectHero(int nHSN);
void CallbackHandlerSelectHero_Awaken(int nHSN);
void CallbackHandlerSelectRuneType(int nRuneType);
void CallbackHandlerChangeName(const std::string& sName);

}  // namespace UtilFunction
