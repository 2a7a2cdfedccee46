#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

struct HeroCostumeData : Record {
    int HeroCostume = 0;
    int HeroID = 0;
    int CostumeLevel = 0;
    int ExpireTime = 0;  // GMT seconds; 0: never
};
struct HeroCostumeDatas : Record {
    OrderedMap<int, Ptr<HeroCostumeData>> Datas;  // by costume

    Ptr<HeroCostumeData> GetData(int key) const;  // empty when there is none, or its time is over
};

/// All costumes of one player.
struct HeroCostumeListDatas : Record {
    int CSN = 0;
    OrderedMap<int, Ptr<HeroCostumeDatas>> Datas;  // by kind of hero

    /// Empty when the player does not have it, or no longer.
    Ptr<HeroCostumeData> GetDatabyCostumeID(int nHeroID, int nCostumeID) const;
};
