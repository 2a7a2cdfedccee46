#pragma once
#include "engine/base/OrderedMap.h"
#include "engine/base/Record.h"

struct RuneOptionData : Record {
    int OptionSlot = 0;
    int OptionID = 0;
    int Param = 0, Param2 = 0;
    int AmplifyValue = 0;
};
struct RuneOptionDatas : Record {
    OrderedMap<int, Ptr<RuneOptionData>> Datas;  // by slot
};

/// A rune in one of a hero's six slots.
struct RuneData : Record {
    int ISN = 0;  // serial of the item
    int ItemID = 0;
    int RuneSlot = 0;  // 1 to 6
    int RuneLevel = 0;
    int RuneRarity = 0;
    int RuneMainEffectID = 0;
    int RuneMainOptionID = 0;
    int RuneMainOptionParam = 0, RuneMainOptionParam2 = 0;
    int RuneLock = 0;
    int RuneConvertSlot = 0;
    RuneOptionData sRuneSubOptionData;  // the prefix
    RuneOptionDatas dRuneOptionDatas;
};
struct RuneDatas : Record {
    OrderedMap<int, Ptr<RuneData>> Datas;  // by slot
};
