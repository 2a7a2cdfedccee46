#pragma once
#include "engine/base/Record.h"

/// Where a player stands in the labyrinth.
struct LabyrinthData : Record {
    int nCSN = 0;
    int nLabyrinthFloor = 0;    // from 1
    int nLabyrintMapIndex = 0;  // the floor's board; below 1: no run yet
    int nCurrentlocationTileIndex = 0;
    int nCurrentlocationTileComplete = 0;        // 1: all is done there
    int nCurrentlocationTileIngameComplete = 0;  // 1: its battle is won
    int nHeroReviveCount = 0;                    // each makes the next one dearer
    int nNextResetTime = 0;                      // GMT seconds; from then on the run may be begun anew
    int nBestScore = 0;
    int nSeason = 0;
    int nBestLabyrinthFloor = 0;
    int nCurseCount = 0;  // taken so far
    int nBestSeasonScore = 0;
};
