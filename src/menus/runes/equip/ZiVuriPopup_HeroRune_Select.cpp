/*
 * Lets the player consider heroes one after another and hands the last one to the caller. OnSet
 * settles the first hero and builds the list, a tap replaces select_HeroData and redraws, and
 * OnButton_Select reports it and closes. Until then the caller hears nothing.
 */
#include "menus/runes/equip/ZiVuriPopup_HeroRune_Select.h"

#include "engine/objects/ComponentClass.h"
#include "menus/runes/equip/ZiVuriPopup_HeroRune_Info.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SelectedHero.h"

COMPONENT(ZiVuriPopup_HeroRune_Select, MenuScene)
FIELDS(heroItemList, heroFilter, heroAbility, before_HeroRune_Info)
HANDLERS(OnButton_Select) NEEDS(heroItemList, heroFilter, heroAbility, before_HeroRune_Info);

void ZiVuriPopup_HeroRune_Select::OnCreate() {
    MenuScene::OnCreate();
    heroItemList->slotChoiceHandler = [this](auto& hero) {
        return select_HeroData && hero->HSN == select_HeroData->HSN;
    };
    heroItemList->callbackClickHandler = [this](auto& hero) {
        select_HeroData = hero;
        // The list must be refreshed after the assignment, as its choice handler compares with
        // select_HeroData.
        heroItemList->updateHeroList();
        Redraw();
    };
}

void ZiVuriPopup_HeroRune_Select::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    paramData = Param(data, 0, New<stParamData>());
    // The caller's hero comes first, then the current one, then the remembered serial, if the
    // store still has that hero.
    select_HeroData = paramData->before_HeroData ? paramData->before_HeroData : CurrentHero::selectHero();
    if (auto remembered = select_HeroData ? nullptr : UserData::dHeroDatas->GetData(SelectedHero::Get()))
        select_HeroData = New<HeroShowData>(remembered);
    heroFilter->Init({heroItemList});
    // Set before the list is made, so that the first build already leaves out the caller's
    // exceptions.
    heroItemList->checkIsSkipFilterData = paramData->checkIsSkipFilterData;
    heroItemList->MakeHeroList();
}

void ZiVuriPopup_HeroRune_Select::Draw() {
    if (!select_HeroData) return;
    heroAbility->Show(select_HeroData);
    // `true` keeps the wheel dark: browsing heroes is no change of runes.
    before_HeroRune_Info->SetShowData(select_HeroData, true);
}

void ZiVuriPopup_HeroRune_Select::OnButton_Select() {
    if (paramData->callbackSelectHandler) paramData->callbackSelectHandler(select_HeroData);
    Close();
}
