#pragma once

/// The shops whose slots are paid with items.
namespace NetworkManager {

/// Without `nIsRefresh` the reply opens the shop's popup.
void SendPacket_AncientShopList(int nAncientShopID, int nIsRefresh);
void SendPacket_AncientShopBuy(int nAncientShopID, int nSlot);
void SendPacket_AncientShopRefresh(int nAncientShopID);  // new goods, before their time

}  // namespace NetworkManager
