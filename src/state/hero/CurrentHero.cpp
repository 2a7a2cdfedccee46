/*
 * Keeps the one hero that the hero screens work on. Choose replaces it and can tell open screens,
 * while RefreshSelectHero brings it up to date from the player's stored heroes.
 */
#include "state/hero/CurrentHero.h"

#include "framework/UtilEventManager.h"
#include "state/Stored.h"
#include "state/hero/HeroStore.h"
#include "state/hero/SelectedHero.h"

namespace {
struct CurrentHeroPlace : Counted {
    Ptr<HeroShowData> hero;
};
UserRecord<CurrentHeroPlace> s_currentHero;
}  // namespace

Ptr<HeroShowData>& CurrentHero::selectHero() {
    return s_currentHero->hero;
}

int CurrentHero::GetSelectHeroHSN() {
    return selectHero() ? selectHero()->HSN : 0;
}

void CurrentHero::Choose(const Ptr<HeroData>& hero, bool tells) {
    if (!hero) return;
    auto* shown = dynamic_cast<HeroShowData*>(hero.Get());
    // Both the selection and the current hero are set before hitCheckHero, so whoever hears of it
    // finds the new hero in place.
    SelectedHero::Set(hero->HSN);
    selectHero() = shown ? New<HeroShowData>(Ptr<HeroShowData>(shown)) : New<HeroShowData>(hero);
    if (tells) UtilEventManager::hitCheckHero(hero->HSN);
}

void UtilEventManager::RefreshSelectHero(int hsn) {
    Ptr<HeroShowData>& current = CurrentHero::selectHero();
    // Only the current hero is refreshed: with 12 current, a call for 15 changes nothing. With
    // none current, the stored hero asked for becomes the current one.
    Ptr<HeroData> hero = !current || current->HSN == hsn ? UserData::dHeroDatas->GetData(hsn) : nullptr;
    if (!hero) return;
    if (current)
        current->SetShowData(hero);
    else
        current = New<HeroShowData>(hero);
}
