/*
 * Opens the hero information screen with the player's first hero of ID 1401 already chosen as the
 * current one.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/hero/CurrentHero.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"

SAMPLE(PaladinInfo) {
    constexpr int PALADIN = 1401;
    CurrentHero::Choose(FirstWith(UserData::dHeroDatas->Datas, &HeroData::HeroID, PALADIN), true);
    SSSceneManager::AddScreen("ZiVuriScreen_HeroInfo");
}
