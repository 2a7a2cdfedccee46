#pragma once
#include "data/labyrinth/DataLabyrinth_Labyrinth.h"
#include "sandbox/item/Grant.h"
#include "state/hero/DeckData.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthTalismanData.h"
#include "state/labyrinth/LabyrinthTileData.h"
#include "state/labyrinth/LabyrinthUseHeroData.h"

/// The player's run through the labyrinth.
struct LabyrinthRun : Record {
    static constexpr int ENTRY_TILE = 1, UNHURT = 100;

    Ptr<LabyrinthData> place = New<LabyrinthData>();
    Ptr<LabyrinthTileDatas> tiles = New<LabyrinthTileDatas>();
    Ptr<LabyrinthUseHeroDatas> heroes = New<LabyrinthUseHeroDatas>();
    Ptr<LabyrinthUseHeroDatas> monsters = New<LabyrinthUseHeroDatas>();  // of a battle that was lost here
    Ptr<LabyrinthTalismanDatas> talismans = New<LabyrinthTalismanDatas>();
    Ptr<DeckData> fighting = New<DeckData>();  // `nKey` 0: no battle is under way
    bool isVisited = false;                    // since the login; never on the disk

    const DataLabyrinth_Labyrinth::Row& Floor() const;
    LabyrinthTileData& Tile() const;  // on which the player stands
    int Hall() const;                 // the group of that tile
};

/// The run of this season. Refuses when there is none, or the season is closing.
LabyrinthRun& OpenRun(Account& player);
/// Refuses only once the season is over: a battle that was begun may still be reported.
LabyrinthRun& RunOfThisSeason(Account& player);

/// Everybody is unhurt, and all talismans and their points are gone.
void BeginRun(Account& player, int floor);
/// Lays that floor out and puts the player on its entry. False when there is none.
bool EnterFloor(Account& player, int floor);
void StepOn(LabyrinthRun& run, int tile);
/// A tile of that kind for the present floor, with its stage and its offers.
Ptr<LabyrinthTileData> MakeTile(Account& player, int index, _tagLABYRINTH_TILE_TYPE kind);

/// Its first level, or the next one. Refuses what the player cannot take.
Ptr<LabyrinthTalismanData> TakeTalisman(Account& player, int baseIndex);
std::vector<int> TalismanKinds(_tagLABYRINTH_TALISMAN_BUFF_TYPE type);  // their first levels
/// What the present tile pays: for a won battle, or as a treasure.
Gains GrantTileReward(Account& player);
/// The health with which a hero, or the monster of a slot, goes on.
Ptr<LabyrinthUseHeroData> NoteHealth(LabyrinthUseHeroDatas& units, int key, int hsn, int percent);
