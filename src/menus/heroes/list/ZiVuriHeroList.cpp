/*
 * Shows the player's heroes with a filter and raises a shared visit counter each time the scene is
 * enabled.
 */
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "ui/UICommonLogic.h"

/// The player's heroes and nothing else. It counts its visits.
class ZiVuriHeroList : public MenuScene {
public:
    void OnEnable() override {
        MenuScene::OnEnable();
        // The count is kept in UICommonLogic rather than in the scene, and the number logged
        // includes this visit.
        int visits = ++UICommonLogic::Instance().VisitTrophySceneCount;
        Log::Debug(Format("UICommonLogic : VisitTrophySceneCount = {0}", visits));
    }

protected:
    void Draw() override {
        // The filter is tied to the list before the list is built, and both steps are repeated on
        // each draw.
        m_Filter->Init({m_Heroes});
        m_Heroes->MakeHeroList();
    }
    void OnXButton() { Close(); }

    Ref<HeroItemList> m_Heroes;
    Ref<HeroFilter> m_Filter;
};

COMPONENT(ZiVuriHeroList, MenuScene) FIELDS(m_Heroes, m_Filter) HANDLERS(OnXButton) NEEDS(m_Heroes, m_Filter);
