#pragma once
#include "sandbox/stage/Battles.h"
#include "state/stage/RiftDungeonData.h"
#include "state/stage/SpecialDungeonTicketData.h"
#include "state/stage/TowerStageData.h"

// The places that count how often, or how far, the player has gone in.

TowerStageData& Tower(Account& player);
RiftDungeonDatas& Rifts(Account& player);
SpecialDungeonTicketDatas& DungeonTickets(Account& player);

/// A floor of a tower, or of an element's dungeon, that the player has won before: it is free, and gives
/// nothing.
bool IsRetry(Account& player, const StageOfArea& place);

/// What an entry has counted, for the reply.
struct DungeonEntry {
    int hardTowerEntries = 0;
    Ptr<SpecialDungeonTicketData> ticket;
};
/// Refuses when the place is shut, or its limit reached. `key` names the rift.
DungeonEntry EnterDungeon(Account& player, const StageOfArea& place, int key);
/// Counts a win there. The ticket of an element's dungeon, which only a win takes; else empty.
Ptr<SpecialDungeonTicketData> WinDungeon(Account& player, const StageOfArea& place, int key);

/// After a win a rift may open; mostly there is none.
Ptr<RiftDungeonData> FindRift(Account& player, const StageOfArea& place);
Ptr<RiftDungeonData> OpenRift(Account& player, int area);
void DropRiftsOver(Account& player, int sinceSeconds = 0);
