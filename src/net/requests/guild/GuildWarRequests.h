#pragma once
#include "state/guild/GuildPVPDeckData.h"
#include "util/guild/GuildPVPStatus.h"

struct DeckData;

/// The war between two guilds.
namespace NetworkManager {

void SendPacket_EnterGuildPVP();  // the reply opens the war's lobby, or the search for an enemy
void SendPacket_GuildPVP_SyncData(int nGuildSN, int nGuildPVPKey);  // the same state, and opens nothing

void SendPacket_GuildPVPMatching();
void SendPacket_GuildPVPCancelMatching();
void SendPacket_GuildPVPAuto(int nGuildSN, int nAuto);

void SendPacket_GuildPVPDeck(const GuildPVPDeckData& sPVPDeckData);
void SendPacket_GuildPVPTowerLevelUp(int nGuildSN, int nGuildPVPKey, _tagGUILDTOWERTYPE nTowerType,
                                     int nTowerSlot);

/// The reply shows that player's defence.
void SendPacket_GuildPVPDetailUserInfo(int nGuildSN, int nGuildKey, int nCSN,
                                       _tagGUILDPVPSTATUS eGuildPVPStatus, bool bMyMember);
/// Attacks; with `isResumed`, goes on with an attack that was cut off.
bool SendPacket_GuildPVPStart(int nTargetCSN, const DeckData& deck, int nTowerIndex, bool isResumed);
void SendPacket_GuildPVPCancelCrash(int nDefenderCSN, int nGuildSN, int nGuildPVPKey);  // gives that up

// The replies show how a war ended, and its battles. The second is false when it keeps to those that are
// here.
void SendPacket_GuildPVPResultInfo(int nGuildSN, int nGuildPVPKey);
bool SendPacket_GuildPVPBattleRecord(int currentWarSlotType, int nGuildSN, int nGuildPVPKey,
                                     bool bIgnoreTime);

}  // namespace NetworkManager
