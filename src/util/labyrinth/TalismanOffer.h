#pragma once
#include "data/labyrinth/DataLabyrinth_Labyrinth_Talisman.h"
#include "engine/base/OrderedMap.h"

struct HeroData;
struct LabyrinthTalismanDatas;

using TalismanRow = Ptr<const DataLabyrinth_Labyrinth_Talisman::groupData>;

inline bool IsCurse(const TalismanRow& row) {
    return row->excelData.buff_type != 0;
}

/// What a player would get of a talisman: its first level, or the one after that which is held. Client and
/// server judge alike.
struct TalismanOffer {
    TalismanOffer(int baseIndex, const LabyrinthTalismanDatas& held,
                  const OrderedMap<int, Ptr<HeroData>>& heroes);

    bool CanBeTaken() const { return row && !isMaxLevel && isExistHero; }

    TalismanRow row;          // empty: there is no such talisman
    bool isMaxLevel = false;  // `row` is held already, and none follows it
    bool isExistHero = true;  // false: it is bound to a hero whom the player does not have
};
