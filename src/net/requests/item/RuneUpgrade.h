#pragma once
#include "engine/base/Ptr.h"

struct MultiRuneUpgradeReqeustDatas;

/// Making runes better, on a hero or in the inventory.
namespace NetworkManager {

// One try for the next level.
void SendPacket_HeroRuneUpgrade(int nHSN, int nRuneSlot);
void SendPacket_InventoryRuneUpgrade(int nISN);
void SendPacket_MultiRuneUpgrade(const Ptr<MultiRuneUpgradeReqeustDatas>& mMultiRuneUpgradeReqeustDatas);

// A gem strengthens one option, or replaces it.
void SendPacket_HeroRuneAmplify(int nHSN, int nRuneSlot, int nJewelItemID, int nSubOpSlot);
void SendPacket_HeroRuneConvert(int nHSN, int nRuneSlot, int nJewelItemID, int nSubOpSlot);
void SendPacket_InventoryRuneAmplify(int nRuneISN, int nJewelItemID, int nSubOpSlot);
void SendPacket_InventoryRuneConvert(int nRuneISN, int nJewelItemID, int nSubOpSlot);

/// Rolls all options anew. They wait in `UserData::sRuneOptionResetData` until the player takes or leaves
/// them.
void SendPacket_RuneOptionReset(int nHSN, int nResetISN);
void SendPacket_SelectRuneOptionReset(int nResetISN, int nSelect);

}  // namespace NetworkManager
