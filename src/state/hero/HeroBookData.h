#pragma once
#include "state/Datas.h"

struct HeroData;
struct HeroDatas;

/// The best that the player has ever reached with a kind of hero.
struct HeroBookData : Record {
    int HeroID = 0;
    int Awaken = 0;
    int HighGrade = 0;
    int HighLevel = 1;
    int SkillUpCount = 0;  // levels gained, over all four skills
};

struct HeroBookDatas : KeyedDatas<HeroBookData, &HeroBookData::HeroID> {
    void UpdateHeroBookData(const HeroData& hero);  // enters its kind, or raises what stands there
    void UpdateHeroBookDatas(const HeroDatas& heroes);
};
