#pragma once
#include "state/Datas.h"

/// A number under an id: a quest's counter, an event's, the hero of an offer.
struct ValueData : Record {
    int nValueID = 0;
    int nValueNum = 0;
};
struct ValueDatas : KeyedDatas<ValueData, &ValueData::nValueID> {};
struct ListValueDatas : Record {
    std::vector<Ptr<ValueData>> Datas;
};
