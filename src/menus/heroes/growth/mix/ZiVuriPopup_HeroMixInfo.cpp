#include "engine/objects/ComponentClass.h"
#include "menus/heroes/growth/mix/HeroMixTree.h"
#include "menus/shared/MenuScene.h"
#include "state/account/ScreenChoices.h"

/// The recipes, only to look at. Opened with the group to begin with.
class ZiVuriPopup_HeroMixInfo : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        ScreenChoices::m_SelectHeroMixGroup = Param(data, 0, 0);
        GetObject().FindIn<HeroMixTree>()->MarkDue();
    }
};

COMPONENT(ZiVuriPopup_HeroMixInfo, MenuScene);
