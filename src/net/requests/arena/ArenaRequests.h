#pragma once

struct DeckData;
struct ReplayData;

/// The arena: opponents, the own defence, and fights.
namespace NetworkManager {

/// The reply opens the arena's lobby. False when the opponents that are here will do, and nothing is asked.
bool SendPacket_ArenaMatchUserList();
void SendPacket_ArenaMatchCreate(int nUseTicket);  // other opponents
void SendPacket_SaveArenaDefenseDeck(const DeckData& sArenaDefenseDeck);
bool IsArenaDefenseUnconfirmed();  // the last one that was sent has not been accepted
void SendPacket_ArenaLevelUpTower(int nTowerSkillID);
void SendPacket_ArenaData(int nCustomValue);  // the own standing; the value comes back in the event's list

// These fight against `UserData::sCurrentBattleMatchUserData`: set it first.
bool SendPacket_ArenaStart(int nRID, const DeckData& deck);
/// With the beginning of its record: the log then shows the fight even if its end is never reported.
bool SendPacket_ArenaStart(int nRID, const DeckData& deck, const ReplayData& header);
bool SendPacket_ArenaStartDefenseTest(const DeckData& deck);

}  // namespace NetworkManager
