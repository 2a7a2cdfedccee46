/*
 * Registers the fields of the player's labyrinth progress: position, revivals, curses, scores and
 * reset time.
 */
#include "state/labyrinth/LabyrinthData.h"

#include "engine/base/Describe.h"

DESCRIBE(LabyrinthData, nCSN, nLabyrinthFloor, nLabyrintMapIndex, nCurrentlocationTileIndex,
         nCurrentlocationTileComplete, nCurrentlocationTileIngameComplete, nHeroReviveCount, nNextResetTime,
         nBestScore, nSeason, nBestLabyrinthFloor, nCurseCount, nBestSeasonScore)
