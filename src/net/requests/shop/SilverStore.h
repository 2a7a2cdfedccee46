#pragma once

/// The trader who sells for silver.
namespace NetworkManager {

void SendPacket_SilverStoreList(int isReset);  // 1 pays for new goods before their time
void SendPacket_SilverStoreBuy(int nID);
void SendPacket_SilverStoreOpenSlot();

}  // namespace NetworkManager
