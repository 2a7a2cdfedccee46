/*
 * Registers the fields of the labyrinth's tiles and of the rewards they offer; each tile carries
 * its own set of rewards, keyed by slot.
 */
#include "state/labyrinth/LabyrinthTileData.h"

#include "engine/base/Describe.h"

DESCRIBE(LabyrinthTileSelectRewardData, nRewardSlot, nRewardIndex, nRewardAmount, nRewardCostResourceID,
         nRewardCostAmount, nRewardComplete)
DESCRIBE(LabyrinthTileSelectRewardDatas, Datas)
DESCRIBE(LabyrinthTileData, nLabyrinthTileIndex, nLabyrinthTileType, nStageIndex, nStageMonsterLevel,
         nLabyrinthParam, dLabyrinthTileSelectRewardDatas)
DESCRIBE(LabyrinthTileDatas, Datas)
