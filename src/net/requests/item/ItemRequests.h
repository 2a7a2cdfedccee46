#pragma once
#include "engine/base/Ptr.h"

struct InventoryData;
struct InventoryDatas;

/// Selling items, and looking at another player's. Turning materials of awakening into each other.
namespace NetworkManager {

void SendPacket_ItemSell(const Ptr<InventoryData>& sInventoryData);
void SendPacket_ItemSellAll(const Ptr<InventoryDatas>& sellInventoryDatas);
void SendPacket_InventoryInfo(int nCSN, int nInventorySN);  // of a rune; the reply opens its popup

// `nAmount` of that item are used up.
void SendPacket_ItemCompose(int nItemID, int nAmount);
void SendPacket_ItemDeCompose(int nItemID, int nAmount);

}  // namespace NetworkManager
