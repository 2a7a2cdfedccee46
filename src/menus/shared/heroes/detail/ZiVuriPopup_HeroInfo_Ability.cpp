#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"
#include "ui/choices/UITabControl.h"

/// Explains a hero's numbers, the elements and the classes. May be opened with the number of a tab.
class ZiVuriPopup_HeroInfo_Ability : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        if (int tab = Param(data, 0, -1); tab >= 0) GetObject().Get<UITabControl>()->OnSelectTab(tab);
    }
};

COMPONENT(ZiVuriPopup_HeroInfo_Ability, MenuScene);
