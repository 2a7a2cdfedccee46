#pragma once
#include "state/Datas.h"

/// A tower that strengthens a player's heroes in the arena.
struct GuardTowerData : Record {
    int GuardTowerDataIndex = 0;
    int Level = 0;
};
struct GuardTowerDatas : KeyedDatas<GuardTowerData, &GuardTowerData::GuardTowerDataIndex> {
    int GetTotalLevel() const;
};
