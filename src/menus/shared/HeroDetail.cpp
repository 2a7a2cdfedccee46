/*
 * Picks one of three popups for a hero and hands the hero over as its only parameter.
 */
#include "menus/shared/HeroDetail.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/hero/HeroShowData.h"

void ShowHeroDetail(const Ptr<HeroShowData>& hero, UnownedHero unowned) {
    if (!hero || !FindRowOf<DataHero_HeroBase>(hero->HeroID)) return;
    const char* ofNobody =
        unowned == UnownedHero::BOOK ? "ZiVuriPopup_HeroBook_Detail" : "ZiVuriPopup_HeroInfo_Detail02";
    // An HSN above 0 outweighs `unowned`, so a hero that has one never gets the book's page.
    SSSceneManager::PopUp(hero->HSN > 0 ? "ZiVuriPopup_HeroInfo_Detail01" : ofNobody, List{hero});
}

void ShowHeroOrBookDetail(const Ptr<HeroShowData>& hero) {
    constexpr int LAST_PLAYER_HERO = 9999;
    // The null test is needed here as well, since HeroID is read before ShowHeroDetail makes its
    // own.
    ShowHeroDetail(hero, hero && hero->HeroID <= LAST_PLAYER_HERO ? UnownedHero::BOOK : UnownedHero::DETAIL);
}
