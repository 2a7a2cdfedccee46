#pragma once
#include <string>
#include <vector>

#include "engine/base/Ptr.h"

struct InventoryData;

/// Using items. The record names the stack, and how many of it are used. `OpenUseItemPopup` knows which of
/// these an item needs.
namespace NetworkManager {

void SendPacket_ItemUse(const Ptr<InventoryData>& sInventoryData);
void SendPacket_ItemSelect(const Ptr<InventoryData>& sInventoryData, int nSelectID);
void SendPacket_ItemSelectPackage(const Ptr<InventoryData>& sInventoryData,
                                  const std::vector<int>& itemIDList);
void SendPacket_ItemUseRuneSelect(const Ptr<InventoryData>& sInventoryData, int nRuneType);
void SendPacket_ItemUseRuneWorkSelect(const Ptr<InventoryData>& sInventoryData, int nRuneType,
                                      int nOptionType);
void SendPacket_ItemSelectAwaken(const Ptr<InventoryData>& sInventoryData, int nSelectID,
                                 int nIsDefenderHero);
void SendPacket_ItemUseChangeName(const Ptr<InventoryData>& sInventoryData, const std::string& sNewName);

/// Asks how others have chosen; the reply opens the popup in which the player chooses a hero.
void SendPacket_HeroSelectScore(const Ptr<InventoryData>& sInventoryData);

}  // namespace NetworkManager
