/*
 * Keeps heroes by HSN and spreads the news when one is stored. SetData compares the arrival with
 * the record it replaces, then stores it, and only then tells the new-hero handling, the hero book
 * and the indicator. The queries hand out the stored records themselves, not copies.
 */
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "engine/base/Describe.h"
#include "framework/UtilEventManager.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/NewHero.h"

DESCRIBE(HeroDatas, Datas)

static bool WearsLostCostume(const HeroData& hero) {
    constexpr int LAST_LASTING_COSTUME = 900000;
    // The cheap tests come first: lower costume numbers and other players' heroes need no look at
    // the table or at the player's own costumes.
    if (hero.HeroCostume <= LAST_LASTING_COSTUME || !hero.IsMine()) return false;
    auto costume = RowOf<DataHero_Costume>(hero.HeroCostume);
    return costume && costume->excelData.costume_period_limit > 0 &&
           !UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(hero.HeroID, hero.HeroCostume);
}

Ptr<HeroData> HeroDatas::GetData(int key) {
    auto hero = DataAt(Datas, key);
    // This changes the stored record, so the costume stays off for every later reader too.
    if (hero && WearsLostCostume(*hero)) hero->HeroCostume = 0;
    return hero;
}

Ptr<HeroDatas> HeroDatas::GetDatasByHeroID(int heroID) const {
    // The new collection shares its heroes with this one: removing an entry from it is harmless
    // here, but changing a hero shows in both.
    auto found = New<HeroDatas>();
    for (auto& [key, hero] : Datas)
        if (hero->HeroID == heroID) found->Datas.Set(hero->HSN, hero);
    return found;
}

Ptr<HeroData> HeroDatas::GetBeginData() const {
    return Datas.Count() > 0 ? Datas.begin()->second : nullptr;
}

OrderedMap<int, int> HeroDatas::GetHeroIDDictionary() const {
    OrderedMap<int, int> counts;
    for (auto& [key, hero] : Datas) ++counts[hero->HeroID];
    return counts;
}

void HeroDatas::SetData(const Ptr<HeroData>& sData, bool isNewItem) {
    if (sData->HSN < 1) return;
    ++UserData::sIndicatorData->addHeroCount;
    // The old record must be read before Set replaces it, or its level would be lost.
    if (auto before = DataAt(Datas, sData->HSN)) {
        sData->nPrevLevel = before->Level;
        // A stored level 12 and an arriving 15 give nPrevLevel 12 and isLevelUp. With equal levels
        // the flag stays as it came.
        if (before->Level != sData->Level) sData->isLevelUp = true;
    } else {
        sData->isNewItem = isNewItem;
    }
    Datas.Set(sData->HSN, sData);
    // Asks the record's flag, not the parameter: the flag is set above only for an HSN that was
    // not stored, so the parameter would also greet heroes that are merely updated.
    if (sData->isNewItem) WelcomeNewHero(*sData);
    // The parameter decides here, so a known hero can raise its book entry too.
    if (isNewItem && sData->IsMine()) UserData::dHeroBookDatas->UpdateHeroBookData(*sData);
    UtilEventManager::hitCheckIndicator(eIndicatorType::HeroCount);
}

void HeroDatas::SetDatas(const HeroDatas& dDatas, bool isNewItem) {
    for (auto& [key, hero] : dDatas.Datas) SetData(hero, isNewItem);
}

void HeroDatas::DeleteData(const std::vector<int>& lHSN) {
    for (int hsn : lHSN) DeleteData(hsn);
}
