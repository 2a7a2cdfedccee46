/*
 * Registers four samples that open the hero popups with ready data: the chooser over the store's
 * heroes, and the detail views of an own hero, a monster and a book entry.
 */
#include "data/ResManagerMessage.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/shared/HeroDetail.h"
#include "menus/shared/Sample.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"

SAMPLE(HeroToChoose) {
    constexpr int CHOOSE_A_HERO = 21017, WHOM_TO_PROMOTE = 21360;
    List heroes;
    for (auto& [hsn, hero] : UserData::dHeroDatas->Datas) heroes.push_back(hero);
    // The popup stays open after OK, so this action closes it and ignores the serial.
    auto close = [](int) { SSSceneManager::CheckSceneClose("ZiVuriPopup_SelectHero"); };
    SSSceneManager::PopUp("ZiVuriPopup_SelectHero",
                          List{ResManagerMessage::GetMsg(CHOOSE_A_HERO),
                               ResManagerMessage::GetMsg(WHOM_TO_PROMOTE), heroes, CallbackOf<int>(close)});
}

SAMPLE(DetailOfOwnHero) {
    ShowHeroDetail(New<HeroShowData>(UserData::dHeroDatas->Datas.begin()->second));
}

SAMPLE(DetailOfMonster) {
    // A monster is built from its kind alone, without a stored hero.
    auto monster = HeroShowData::OfKind(3001);
    monster->Level = 35;
    monster->FindBaseData();
    ShowHeroDetail(monster);
}

SAMPLE(DetailInBook) {
    ShowHeroOrBookDetail(HeroShowData::OfKind(1103));
}
