#pragma once
#include <array>

#include "state/Datas.h"

/// Which rewards of a collection in the hero book were claimed.
struct HeroCollectionQuestData : Record {
    int nCollectionID = 0;
    std::array<int, 6> aComplete{};  // by _tagCollectionQuestType; not 0: claimed
};
struct HeroCollectionQuestDatas
    : KeyedDatas<HeroCollectionQuestData, &HeroCollectionQuestData::nCollectionID> {};
