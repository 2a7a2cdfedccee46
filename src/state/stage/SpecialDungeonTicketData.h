#pragma once
#include "state/Datas.h"

/// How often the player has entered a group of special dungeons today.
struct SpecialDungeonTicketData : Record {
    int nKey = 0;             // the `area_group`
    int tEnterResetTime = 0;  // GMT seconds
    int nEnterCount = 0;
};

struct SpecialDungeonTicketDatas : KeyedDatas<SpecialDungeonTicketData, &SpecialDungeonTicketData::nKey> {
    Ptr<SpecialDungeonTicketData> GetData(int key);                      // adds a missing one
    Ptr<SpecialDungeonTicketData> GetDataByStageIndex(int nStageIndex);  // never empty
    void ResetEnterCount();
};
