#pragma once
#include "data/item/ShopType.h"

/// What is bought for the currencies of the game.
namespace NetworkManager {

inline constexpr int PURCHASE_DONE = 20154;  // a text

/// The reply opens the shop on that tab; with NONE it is only announced. From the navigation menu, the shop
/// takes the place of any screen but home.
void SendPacket_ShopList(_tagSHOPTYPE _openShopType, int bClickNaviMenu);
/// Its reply is announced with the product's id in place of the result, once the player has seen that it
/// worked.
void SendPacket_ItemBuy(int nShopID, int nBuyAmount);
void SendPacket_CrystalStoreBuy(int nID);

}  // namespace NetworkManager
