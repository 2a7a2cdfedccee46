/*
 * Finds a costume in two steps, by hero and then by costume. An expired one is only hidden by the
 * lookup and stays in the map.
 */
#include "state/HeroCostumeData.h"

#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"

DESCRIBE(HeroCostumeData, HeroCostume, HeroID, CostumeLevel, ExpireTime)
DESCRIBE(HeroCostumeDatas, Datas)
DESCRIBE(HeroCostumeListDatas, CSN, Datas)

Ptr<HeroCostumeData> HeroCostumeDatas::GetData(int key) const {
    auto* found = Datas.Find(key);
    if (!found || !*found) return {};
    int end = (*found)->ExpireTime;
    // The end itself counts as over: with ExpireTime 1000 the costume is found at 999 and gone at
    // 1000.
    return end > 0 && UtilFunction::GetNowGmTimeSecond() >= end ? nullptr : *found;
}

Ptr<HeroCostumeData> HeroCostumeListDatas::GetDatabyCostumeID(int nHeroID, int nCostumeID) const {
    auto* found = Datas.Find(nHeroID);
    return found && *found ? (*found)->GetData(nCostumeID) : nullptr;
}
