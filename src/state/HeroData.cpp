/*
 * Describes heroes and chooses the portrait template for one. The costume's template wins if the
 * costume may be shown and has one; otherwise the hero's own is used.
 */
#include "state/HeroData.h"

#include "data/hero/DataHero_Costume.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Describe.h"
#include "state/HeroCostumeData.h"
#include "state/UserData.h"

DESCRIBE(HeroLatentAbilityData, nLatentAbilityID)
DESCRIBE(HeroLatentAbilityDatas, Datas)
DESCRIBE(HeroData, UserCSN, HSN, HeroID, StarGrade, Exp, Level, Awaken, Lock, isNewGet, HeroCostume,
         RequestMissionStatus, SkillID, dRuneDatas, dLatentAbilityDatas, dCompleteLatentAbilityDatas,
         nLatentAbilityQuestOffSetValue1, nLatentAbilityQuestOffSetValue2, sRuneSetTitle)
DESCRIBE(HeroDatas, Datas)

/// Of a costume that the player may show now.
static Ptr<const DataHero_Costume::groupData> ShownCostume(const HeroData& hero) {
    constexpr int FIRST_COSTUME = 2;  // below, the hero looks as it always does
    auto& costumes = DataHero_Costume::Instance();
    if (hero.HeroCostume < FIRST_COSTUME || !costumes) return {};
    auto costume = costumes->GetResource(hero.HeroCostume);
    // The time limit is checked only for the player's own heroes, because the costume list
    // consulted below is the player's; another player's hero shows its costume as it was sent.
    bool isLent = costume && costume->excelData.costume_period_limit > 0 && hero.UserCSN == UserData::CSN;
    if (!isLent) return costume;
    auto owned = UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(hero.HeroID, hero.HeroCostume);
    // The lookup already drops an expired costume. One owned without an end time does not count
    // here either, so the hero falls back to its usual look.
    return owned && owned->ExpireTime > 0 ? costume : nullptr;
}

std::string HeroData::GetHeroSpine() const {
    auto& heroes = DataHero_HeroBase::Instance();
    auto hero = heroes ? heroes->GetResource(HeroID) : nullptr;
    if (!hero) return {};
    auto costume = ShownCostume(*this);
    return costume && !costume->excelData.heroSpine.empty() ? costume->excelData.heroSpine
                                                            : hero->excelData.heroSpine;
}

Ptr<HeroData> HeroDatas::GetData(int key) const {
    auto* found = Datas.Find(key);
    return found ? *found : nullptr;
}

void HeroDatas::SetData(const Ptr<HeroData>& sData, bool) {
    // Records with a serial below 1 are dropped. The flag has no effect here.
    if (sData->HSN >= 1) Datas.Set(sData->HSN, sData);
}
