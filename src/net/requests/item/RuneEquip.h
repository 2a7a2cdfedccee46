#pragma once
#include <array>
#include <string>

/// Which hero wears which runes, and which runes are locked.
namespace NetworkManager {

/// Its reply is announced with the rune's serial in place of the result.
void SendPacket_RuneEquip(int nHSN, int nISN, int nItemID, bool byTutorial, bool byHighRune);
void SendPacket_RuneUnEquip(int nHSN, int nISN, int nItemID);
void SendPacket_RuneEquip_All(int nHSN, const std::array<int, 6>& aRuneSlotSN, bool byHighRune);
void SendPacket_HeroRuneConvert(int nHSN, int nChangeHSN);  // the two exchange all their runes
void SendPacket_HeroRuneSetChangeTitle(int nHSN, const std::string& sTitle);

// Locks an open one, and opens a locked one.
void SendPacket_HeroRuneLock(int nHSN, int nRuneSlot);
void SendPacket_InventoryRuneLock(int nISN);

}  // namespace NetworkManager
