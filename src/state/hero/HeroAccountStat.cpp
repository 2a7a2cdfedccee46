/*
 * Keeps the account-wide bonuses of players by CSN, taking in deep copies so that later changes to
 * the caller's record do not reach the collection.
 */
#include "state/hero/HeroAccountStat.h"

#include "engine/base/Describe.h"

DESCRIBE(HeroAccountStat, nCSN, nAccountAtk, nAccountDef, nAccountHP, nAccountSpeed, nAccountCriticalDamage)
DESCRIBE(HeroAccountStats, Datas)

Ptr<HeroAccountStat> HeroAccountStats::GetData(int key) const {
    auto stat = DataAt(Datas, key);
    // The fallback is new on each call and is not stored, so writing to it leaves the collection
    // as it was.
    return stat ? stat : New<HeroAccountStat>();
}

void HeroAccountStats::SetData(const Ptr<HeroAccountStat>& sData) {
    if (sData->nCSN > 0) Datas.Set(sData->nCSN, CopyDeep(sData));
}

void HeroAccountStats::SetDatas(const HeroAccountStats& dDatas) {
    for (auto& [csn, stat] : dDatas.Datas) SetData(stat);
}
