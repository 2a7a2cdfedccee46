#pragma once
#include "state/Datas.h"

/// One of today's gifts: there is one for every six hours of the region's day, and a bonus.
struct HappyTimeData : Record {
    static constexpr int HOURS = 6, BONUS = 4;

    int Num = 0;    // the hour / HOURS, or BONUS
    int Value = 0;  // above 0: taken
};
struct HappyTimeDatas : KeyedDatas<HappyTimeData, &HappyTimeData::Num> {};
