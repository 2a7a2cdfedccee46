/*
 * Chooses the tab on which the hero book opens: the one left in `ScreenChoices`, else the
 * collection if a reward waits there, else the heroes.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/TutorialGate.h"
#include "menus/shared/Indicators.h"
#include "menus/shared/MenuScene.h"
#include "state/account/ScreenChoices.h"
#include "ui/choices/UITabControl.h"

/// The hero book. Its pages fill themselves whenever they are shown.
class ZiVuriPopup_HeroBook : public MenuScene {
public:
    void OnSet(const Value& data) override;
};

COMPONENT(ZiVuriPopup_HeroBook, MenuScene);

void ZiVuriPopup_HeroBook::OnSet(const Value& data) {
    constexpr int HEROES_TAB = 0, COLLECTION_TAB = 1, COLLECTION_TUTORIAL = 51003;
    MenuScene::OnSet(data);
    int tab = ScreenChoices::selectHeroBookTab;
    // The request holds for one opening only, so the next one decides anew.
    ScreenChoices::selectHeroBookTab = ScreenChoices::NO_TAB;
    if (tab < 0) {
        // A reward leads to the collection only once its tutorial is complete.
        bool hasReward = TutorialGate::IsTutorialComplete(COLLECTION_TUTORIAL) &&
                         Indicators::CheckShow_Hero_CollectionQuest();
        tab = hasReward ? COLLECTION_TAB : HEROES_TAB;
    }
    GetObject().Get<UITabControl>()->OnSelectTab(tab);
}
