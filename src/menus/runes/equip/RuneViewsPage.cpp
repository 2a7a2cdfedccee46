/*
 * Drives the two views of the player's runes, and leaves it to the derived page what is offered,
 * chosen and done on a tap. OnCreate hands both lists the same callbacks. Rebuild only sets a
 * flag; the next OnLateUpdate shows the parts of one view, hides those of the other and makes the
 * list. When a list reports its reload, OnViewBuilt runs and then ShowChoice.
 */
#include "menus/runes/equip/RuneViewsPage.h"

#include "engine/objects/ComponentClass.h"
#include "framework/elements/Element.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/runes/InvenRuneList.h"
#include "menus/shared/runes/SlotHeroRuneItem.h"

COMPONENT(RuneViewsPage, TabPageBase)
FIELDS(heroItemList, heroFilter, runeItemList, heroCardRune_BtnImage1, heroCardRune_BtnImage2, isShowListType)
HANDLERS(OnButton_HeroCardRune) NEEDS(heroItemList, heroFilter, runeItemList);

void RuneViewsPage::OnCreate() {
    auto tapped = [this](const Entry& rune) { CallbackClickRune(rune); };
    auto isDimmed = [this](const Entry& rune) { return !IsOffered(*rune->sRuneData); };
    // OnViewBuilt goes first, so that whatever it changes about the choice is already in the marks
    // that ShowChoice sets.
    heroItemList->callbackReload = runeItemList->callbackReload = [this] {
        OnViewBuilt();
        ShowChoice();
    };

    runeItemList->callbackClickHandler = tapped;
    runeItemList->checkDisableHandler = isDimmed;
    // The difference of two bools is 1 when only the first rune is dimmed, which puts it behind;
    // two of a kind give 0 and are not told apart here.
    runeItemList->customItemSortHandler = [=](auto& x, auto& y) { return isDimmed(x) - isDimmed(y); };

    heroItemList->customHeroData = [this](auto& hero) {
        auto isOffered = [this](auto& worn) { return IsOffered(*worn.second); };
        // The number of offered runes that the hero wears; the sort handler below reads it.
        hero->nCardCustomValue = static_cast<int>(std::ranges::count_if(hero->dRuneDatas->Datas, isOffered));
    };
    heroItemList->customHeroSortHandler = [](auto& x, auto& y) {
        // Only having none or some matters: counts of 0 and 2 give 1, so the hero without offered
        // runes comes last, while 3 and 1 give 0.
        return !x->nCardCustomValue - !y->nCardCustomValue;
    };
    heroItemList->updateCardCustomHandler = [=, this](SlotHeroCard& card) {
        auto& row = dynamic_cast<SlotHeroRuneItem&>(card);
        row.callbackClickRuneHandler = tapped;
        row.checkDisableRuneHandler = isDimmed;
        row.checkItemRuneHandler = [this](const Entry& rune) { return IsChosen(rune->ISN); };
        // A row may be without a hero, and DrawHeroRow is spared that case.
        if (row.heroShowData) DrawHeroRow(row);
    };
}

void RuneViewsPage::OnStart() {
    heroFilter->Init({heroItemList});
}

void RuneViewsPage::OnEnable() {
    TabPageBase::OnEnable();
    Rebuild();
}

void RuneViewsPage::OnDisable() {
    heroFilter->CloseFilter();
}

void RuneViewsPage::OnLateUpdate() {
    // The flag is cleared before the building, so several calls of Rebuild in one frame build
    // once, and a call made during the building is kept for the next frame.
    if (!std::exchange(m_isDue, false)) return;
    for (Element part : {Element(heroItemList), Element(heroFilter), Element(heroCardRune_BtnImage2)})
        part->SetActive(isShowListType);
    for (Element part : {Element(runeItemList), Element(heroCardRune_BtnImage1)})
        part->SetActive(!isShowListType);
    isShowListType ? heroItemList->MakeHeroList() : runeItemList->MakeInvenList();
}

void RuneViewsPage::OnButton_HeroCardRune() {
    isShowListType = !isShowListType;
    Rebuild();
}

void RuneViewsPage::ShowChoice() {
    // The rows of heroes ask `IsChosen` through their handler when they are updated. The bag's
    // entries hold the marks themselves, so these are set one by one.
    if (isShowListType) return heroItemList->updateHeroList();
    for (const Entry& rune : runeItemList->listHeroShow) {
        rune->SetSelect(IsChosen(rune->ISN));
        rune->SetCheck(rune->isSelect());
    }
}

std::vector<RuneViewsPage::Entry> RuneViewsPage::OfferedRunesOf(const Ptr<HeroShowData>& hero) const {
    std::vector<Entry> runes;
    // Empty slots and runes that are not offered leave no gap, so a place in the result is not a
    // slot number. Each entry carries its hero along, which tells the wearer later.
    for (int slot = 1; slot <= RuneData::SLOTS; ++slot)
        if (auto rune = hero->dRuneDatas->GetData(slot); rune && IsOffered(*rune))
            runes.emplace_back(New<ItemShowData>(rune))->itemCardCustomParms = hero;
    return runes;
}
