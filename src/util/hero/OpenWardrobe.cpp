/*
 * Sets the shared costume choices before it adds the popup, to which it hands the hero and the
 * flag.
 */
#include "util/hero/OpenWardrobe.h"

#include "framework/scenes/SSSceneManager.h"
#include "state/account/ScreenChoices.h"
#include "state/hero/HeroShowData.h"

void UtilFunction::OpenWardrobe(const Ptr<HeroShowData>& hero, bool isThatHero) {
    ScreenChoices::selectCostumeHeroShow = 1;
    ScreenChoices::selectCostumeTab = 0;
    SSSceneManager::AddScreen("ZiVuriPopup_HeroCostume", List{hero, isThatHero, true});
}
