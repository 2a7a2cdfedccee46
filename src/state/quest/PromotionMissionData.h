#pragma once
#include <vector>

#include "engine/base/Record.h"

enum class _tagPROMOTION_MISSION {
    GRADE5 = 501,
    GRADE6 = 610,
    GRADE6_WATER = 611,
    GRADE6_FIRE = 621,
    GRADE6_TREE = 631,
    GRADE6_LIGHT = 641,
    GRADE6_DARK = 651,
};

/// Gifts for some days of logging in, opened when a hero got its fifth or sixth star.
struct PromotionMissionData : Record {
    int MissionID = 0;  // _tagPROMOTION_MISSION
    int HSN = 0, HeroID = 0;
    int LoginCount = 0;
    int ExpireTime = 0;  // GMT seconds
};

struct PromotionMissionDatas : Record {
    std::vector<Ptr<PromotionMissionData>> Datas;

    // Both append.
    void SetData(const Ptr<PromotionMissionData>& sData) { Datas.push_back(sData); }
    void SetDatas(const PromotionMissionDatas& lDatas);
};
