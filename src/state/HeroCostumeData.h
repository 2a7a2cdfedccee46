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
};

/// All costumes of one player.
struct HeroCostumeListDatas : Record {
    int CSN = 0;
    OrderedMap<int, Ptr<HeroCostumeDatas>> Datas;  // by kind of hero
};
