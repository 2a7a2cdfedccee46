/*
 * Gathers changes into one drawing per frame: the handlers only set isItemUpdate, and OnLateUpdate
 * clears it and draws.
 */
#include "menus/heroes/info/HeroInfoPage.h"

#include "engine/objects/ComponentClass.h"
#include "framework/UtilEventManager.h"
#include "state/hero/CurrentHero.h"

COMPONENT(HeroInfoPage, TabPageBase);

void HeroInfoPage::OnEnable() {
    TabPageBase::OnEnable();
    isItemUpdate = true;
    Listen(UtilEventManager::checkHeroReached, &HeroInfoPage::HandleChange);
    Listen(UtilEventManager::reportRuneUpgrade, &HeroInfoPage::HandleChange);
    Listen(UtilEventManager::checkInvenUpdate, &HeroInfoPage::HandleChange);
}

void HeroInfoPage::OnLateUpdate() {
    // Cleared even when no hero can be drawn; the page then waits for the next change.
    if (!std::exchange(isItemUpdate, false)) return;
    if (Ptr<HeroShowData> hero = CurrentHero::selectHero(); hero && hero->heroBaseData) Draw(hero);
}
