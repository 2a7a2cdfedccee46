/*
 * Files costumes first by kind of hero, then by costume, and decides which still count. Lookups
 * judge the server's time when they are called; expired entries are passed over, not removed.
 */
#include "state/hero/HeroCostumeData.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "engine/base/Describe.h"
#include "framework/time/ServerTime.h"

DESCRIBE(HeroCostumeData, HeroCostume, HeroID, CostumeLevel, ExpireTime)
DESCRIBE(HeroCostumeDatas, Datas)
DESCRIBE(HeroCostumeListDatas, CSN, Datas)
DESCRIBE(HeroCostumeStat, LOCAL, nHeroID, nCostumeAtk, nCostumeDef, nCostumeHP, nCostumeSpeed,
         nCostumeCriticalRate, nCostumeCriticalDamage, nCostumeAccuracy, nCostumeResistance, nCostumeRevenge,
         nCostumeVampire)

Ptr<HeroCostumeData> HeroCostumeDatas::GetData(int key) const {
    auto costume = DataAt(Datas, key);
    // The last valid second is ExpireTime - 1: with 1000, the costume is there at 999 and gone at
    // 1000.
    bool isOver =
        costume && costume->ExpireTime > 0 && UtilFunction::GetNowGmTimeSecond() >= costume->ExpireTime;
    return isOver ? nullptr : costume;
}

Ptr<HeroCostumeData> HeroCostumeListDatas::GetDatabyCostumeID(int nHeroID, int nCostumeID) const {
    auto costumes = DataAt(Datas, nHeroID);
    return costumes ? costumes->GetData(nCostumeID) : nullptr;
}

Ptr<HeroCostumeDatas> HeroCostumeListDatas::GetData(int nHeroID) const {
    auto owned = DataAt(Datas, nHeroID);
    if (!owned) return {};
    // A collection of its own lets the filter leave out entries without touching what the player
    // owns.
    auto valid = New<HeroCostumeDatas>();
    for (auto& [key, costume] : owned->Datas) {
        auto row = RowOf<DataHero_Costume>(costume->HeroCostume);
        if (!row) continue;
        // Here the table decides first: without a period limit the costume counts whatever its
        // ExpireTime, and with one an ExpireTime of 0 leaves it out.
        if (row->excelData.costume_period_limit < 1 ||
            UtilFunction::GetNowGmTimeSecond() < costume->ExpireTime)
            valid->SetData(costume);
    }
    return valid;
}

void HeroCostumeListDatas::SetData(const Ptr<HeroCostumeData>& sData) {
    // A reference into the map, so that the collection made for a kind's first costume is stored
    // as well.
    auto& costumes = Datas[sData->HeroID];
    if (!costumes) costumes = New<HeroCostumeDatas>();
    costumes->SetData(sData);
}

void HeroCostumeListDatas::SetDatas(const HeroCostumeDatas& dDatas) {
    for (auto& [key, costume] : dDatas.Datas) SetData(costume);
}

void HeroCostumeStat::ClearCostumeStat() {
    // Resetting through a fresh record also covers fields added later; the hero must be saved
    // before the assignment.
    HeroCostumeStat none;
    none.nHeroID = nHeroID;
    *this = none;
}
