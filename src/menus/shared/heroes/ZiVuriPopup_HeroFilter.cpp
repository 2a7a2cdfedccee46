#include "engine/objects/ComponentClass.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/HeroFilter.h"
#include "menus/shared/heroes/HeroItemList.h"

/// Opened with a list of heroes; collects changes of its filter, and applies them all at once.
class ZiVuriPopup_HeroFilter : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        pHeroItemList = Param<Ref<HeroItemList>>(data, 0);
        m_Filter->choiceFilter = pHeroItemList ? pHeroItemList->SelectFilter() : HeroListFilter{};
        m_Filter->ShowHeroItem();
    }

protected:
    void OnOkButton() {
        if (pHeroItemList) pHeroItemList->SetSelectFilter(m_Filter->choiceFilter);
        Close();
    }

    Ref<HeroFilter> m_Filter;
    Ref<HeroItemList> pHeroItemList;
};

COMPONENT(ZiVuriPopup_HeroFilter, MenuScene) FIELDS(m_Filter) HANDLERS(OnOkButton) NEEDS(m_Filter);
