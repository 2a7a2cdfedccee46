#pragma once
#include "state/Datas.h"

/// What the server remembers of the player for one kind of event.
struct EventValueData : Record {
    int nEventType = 0;  // _tagGMEVENT_TYPE
    int nParam1 = 0;     // of the grow-up event: when it began for this player
    int nParam2 = 0;     // of the grow-up event: quests done
    int nParam3 = 0;
};
struct EventValueDatas : KeyedDatas<EventValueData, &EventValueData::nEventType> {};
