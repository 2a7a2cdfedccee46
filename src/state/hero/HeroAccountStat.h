#pragma once
#include "state/Datas.h"

/// What a player's whole account adds to every hero.
struct HeroAccountStat : Record {
    int nCSN = 0;
    int nAccountAtk = 0, nAccountDef = 0, nAccountHP = 0, nAccountSpeed = 0, nAccountCriticalDamage = 0;
};

struct HeroAccountStats : Record {
    OrderedMap<int, Ptr<HeroAccountStat>> Datas;  // by CSN

    Ptr<HeroAccountStat> GetData(int key) const;      // all zeros for a player who is not known
    void SetData(const Ptr<HeroAccountStat>& sData);  // keeps a copy
    void SetDatas(const HeroAccountStats& dDatas);
};
