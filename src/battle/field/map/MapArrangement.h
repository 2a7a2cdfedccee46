#pragma once
#include "battle/field/map/Hex.h"

class PlayerBase;

/// Before a battle the player moves his units between the starting places: a tap picks one up, the next sets
/// it down. `ArrangementManager` begins and ends this.
namespace MapArrangement {

void OnSelectHex_ArrangeMode(const Ref<Hex>& hex);
void OnSelectUserRespawnHex(int slotNum);
void SwapRespawnPosition(int slotNum_1, int slotNum_2);

/// Shows where the unit of that place can go; with `MapManager::NO_SLOT`, who can be picked up.
void SetSelectedRespawnSlotNum(int slotNum);
void ClearSelectedRespawnSlot();
void ShowArrangementUnit();
void ShowArrangementTile();
void ClearArrangementHex();

Ref<Hex> GetUserRespawnHex(int slotNum);
Ref<Hex> GetSelectedRespawnHex();
/// Whether somebody is held who could stand there, and nobody does.
bool AwaitsHeldHero(const Ref<Hex>& hex);
Hexes GetUserRespawnHexList(int nMaxSlotNumber = 0x7FFFFFFF);
int GetSlotNum(const Ref<Hex>& hex);  // `MapManager::NO_SLOT` where the player starts nobody
Ref<PlayerBase> GetPlayerBase(const Ref<Hex>& hex, bool playerTeamOnly);

}  // namespace MapArrangement
