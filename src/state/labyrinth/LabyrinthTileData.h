#pragma once
#include "state/labyrinth/LabyrinthDatas.h"

enum class _tagLABYRINTH_TILE_TYPE {
    EMPTY,
    NORMAL_WAR,
    HIGH_WAR,
    BOSS_WAR,
    TALISMAN_SHOP,
    RECORVERY,
    REVIVAL,
    TREASURE_BOX,
    REMOVE_DEBUFF,
    SECRET_PASSAGE,
    HIDE = 99,
};

/// One of the things that a tile offers.
struct LabyrinthTileSelectRewardData : Record {
    int nRewardSlot = 0;   // from 1
    int nRewardIndex = 0;  // a talisman, or a way to recover
    int nRewardAmount = 0;
    int nRewardCostResourceID = 0, nRewardCostAmount = 0;
    int nRewardComplete = 0;  // 1: taken
};
struct LabyrinthTileSelectRewardDatas
    : LabyrinthDatas<LabyrinthTileSelectRewardData, &LabyrinthTileSelectRewardData::nRewardSlot> {};

struct LabyrinthTileData : Record {
    int nLabyrinthTileIndex = 0;  // its `board_sequence`
    _tagLABYRINTH_TILE_TYPE nLabyrinthTileType = _tagLABYRINTH_TILE_TYPE::EMPTY;
    int nStageIndex = 0, nStageMonsterLevel = 0;  // of its battle
    int nLabyrinthParam = 0;                      // of a secret passage: how many floors it leads on
    Ptr<LabyrinthTileSelectRewardDatas> dLabyrinthTileSelectRewardDatas =
        New<LabyrinthTileSelectRewardDatas>();
};
struct LabyrinthTileDatas : LabyrinthDatas<LabyrinthTileData, &LabyrinthTileData::nLabyrinthTileIndex> {};
