/*
 * Holds the few rules that the book's pages share, which go by the hero's `HeroID`, that is by its
 * kind.
 */
#include "menus/heroes/book/BookHeroes.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/hero/HeroBookData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"

using ResManagerMessage::GetMsg;

bool IsMissingFromBook(const Ptr<HeroShowData>& hero) {
    return !UserData::dHeroBookDatas->Datas.Has(hero->HeroID);
}

void OpenBookPage(const Ptr<HeroShowData>& hero) {
    constexpr int LISTED_ONLY = 2;
    // A hero without a row, or one that is only listed, opens nothing.
    auto kind = RowOf<DataHero_HeroBase>(hero->HeroID);
    if (kind && kind->excelData.book != LISTED_ONLY)
        SSSceneManager::PopUp("ZiVuriPopup_HeroBook_Detail", List{hero, true});
}

std::string BookCount(int collected, int total) {
    constexpr int COLLECTED = 20503;
    // With no heroes at all the share is 0 instead of a division by zero; 3 of 12 give 0.25.
    return GetMsg(COLLECTED, {collected, total, total > 0 ? static_cast<float>(collected) / total : 0.f});
}
