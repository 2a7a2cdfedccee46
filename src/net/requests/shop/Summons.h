#pragma once
#include <string>

/// The summon of items, and the heroes that the player chooses for the summon of choice.
namespace NetworkManager {

inline constexpr int ITEM_GACHA_DRAW_ID = 201;

void SendPacket_ItemGacha(int nSelectID, int nCount, int nItemGachaTicket, int nSelectRuneType,
                          int nItemDrawFree);
void SendPacket_ChoiceSpiritGachaSetHeroList(int nDrawID, const std::string& sHeroList);
void SendPacket_ChoiceSpiritGachaResetHeroList(int nDrawID);

}  // namespace NetworkManager
