#pragma once
#include "engine/base/Ptr.h"

struct InventoryData;
struct InventoryDatas;

/// Selling items, and looking at another player's. The replies to composing materials are handled here too.
namespace NetworkManager {

void SendPacket_ItemSell(const Ptr<InventoryData>& sInventoryData);
void SendPacket_ItemSellAll(const Ptr<InventoryDatas>& sellInventoryDatas);
void SendPacket_InventoryInfo(int nCSN, int nInventorySN);  // of a rune; the reply opens its popup

}  // namespace NetworkManager
