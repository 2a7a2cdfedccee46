#pragma once
#include "data/stage/stResData_StageItem.h"

enum class eMapObjType { none, used, enemy, player, deco };

/// A row of a map's file: one hex, and what stands on it.
struct StageTile : TableRowOf<StructResource::stResData_StageItem> {
    /// What the column `tiletype` says.
    enum TileType { NO_TILE, GROUND, WATER, GRASS };  // grass is scenery: nobody walks there

    eMapObjType mapObjType = eMapObjType::used;
    int slotnumber = 0;  // of a place where a `player` or an `enemy` starts

    bool IsSlot() const { return mapObjType == eMapObjType::enemy || mapObjType == eMapObjType::player; }
    void Init_Editor_LoadRow() override;
};
