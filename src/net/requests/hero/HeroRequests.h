#pragma once
#include "engine/base/Ptr.h"

struct SaveDeckData;

/// What is done with heroes without their growing.
namespace NetworkManager {

void SendPacket_HeroLock(int nTargetHSN, int isLock);
void SendPacket_ChangeDefenderHero(int nDefenderHeroHSN, int nLobbyHeroHSN);  // 0: that one stays
void SendPacket_HeroCostume(int nHSN, int nCostumeID, int nIsDefenderHero);
void SendPacket_HeroInfo(int nCSN, int nHSN);  // of another player's; the reply opens its popup
void SendPacket_GetHeroStorage();

void SendPacket_SaveDeckData(const Ptr<SaveDeckData>& sSaveDeckData, int nOnlyChangeTitle);
void SendPacket_SaveDeckDataOpenSlot();

}  // namespace NetworkManager
