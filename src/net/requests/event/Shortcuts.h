#pragma once
#include <string>

#include "data/item/ShopType.h"

/// The "Go" buttons of quests, guides and banners. A table or the server names the target: a web address, a
/// scene, or "Shortcut_GetHero". The number beside it is a tab or an area.
namespace NetworkManager {

/// Whether the player has opened that place; if not, says what is missing.
bool CheckShortcutEnable(const std::string& sUrl, int nValue);
void MoveShortcut(const std::string& sUrl, int nValue);

/// Opens the shop; asks for its list first when there is none.
void Open_ShopList(_tagSHOPTYPE openShopType, bool bClickNaviMenu = false);
/// Asks; a yes closes all popups and opens the shop.
void OfferShop(const std::string& question, _tagSHOPTYPE shop);

}  // namespace NetworkManager
