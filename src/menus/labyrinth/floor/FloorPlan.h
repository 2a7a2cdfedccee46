#pragma once
#include <vector>

#include "data/labyrinth/DataLabyrinth_Labyrinth_Area.h"
#include "state/labyrinth/LabyrinthData.h"
#include "state/labyrinth/LabyrinthTileData.h"

/// A floor of the labyrinth, and where the player can go on it.
struct FloorPlan {
    using Row = DataLabyrinth_Labyrinth_Area::Row;
    static constexpr int ENTRY_TILE = 1, BOSS_TILE = 23;

    /// That of the player's run, whose records it shares. Without a run it is made up, to have something to
    /// look at.
    static FloorPlan Current();

    std::vector<Row> Rows() const;  // of the tiles that are on the board
    int GroupOf(int tile) const;    // 0 for one that there is not
    int Here() const { return run->nCurrentlocationTileIndex; }

    /// Until all is done on a tile, only that one; none while the boss's reward waits.
    std::vector<int> Reachable() const;
    /// Reachable, or in a hall that is still to come.
    bool IsAhead(int tile) const;
    /// The battle here is won, and its talisman still to be chosen.
    bool AwaitsRewardChoice() const;
    /// The boss is beaten, and no floor lies behind it.
    bool IsConquered() const;

    Ptr<LabyrinthData> run = New<LabyrinthData>();
    Ptr<LabyrinthTileDatas> tiles = New<LabyrinthTileDatas>();

private:
    bool IsBossLocked() const;
};
