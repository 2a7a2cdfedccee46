/*
 * Lists heroes by whether the wardrobe has them listed, and shows one costume in a window beside
 * the list. Draw hands the list its filter and its tap handler, has it built, and then fills the
 * window. The check button flips the flag that the filter reads and reloads the list. Leaving the
 * screen clears the marks of new heroes.
 */
#include "data/hero/DataHero_Costume.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/UtilEventManager.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/HeroItemList.h"
#include "menus/shared/heroes/portrait/HeroPortrait.h"
#include "state/account/IndicatorType.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "util/hero/OpenWardrobe.h"

using namespace UtilFunction;

/// The heroes for whom there are costumes; a tap opens that hero's wardrobe, which sells them.
class ZiVuriScreen_CostumeShop : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        IsCheckCostumeHero = true;
    }
    // The marks are cleared on every hero, listed here or not. The indicator is checked after
    // that, so that it counts the cleared marks.
    void OnDisable() override {
        MenuScene::OnDisable();
        for (auto& [serial, hero] : UserData::dHeroDatas->Datas) hero->isNewItem = false;
        UtilEventManager::hitCheckIndicator(eIndicatorType::HeroCount);
    }

protected:
    void Draw() override;
    // The filter captures this screen and not the flag's value, so a reload is enough to apply the
    // flipped flag. The redraw brings checkImg into line.
    void OnButton_Check() {
        IsCheckCostumeHero = !IsCheckCostumeHero;
        heroItemList->ReloadScroll();
        Redraw();
    }

    Ref<HeroItemList> heroItemList;
    Ref<Object> checkImg, m_Window;
    Ref<HeroPortrait> m_Model;
    Ref<Label> m_CostumeName;

private:
    void DrawWindow();

    bool IsCheckCostumeHero = true;  // only those with a costume on sale
};

COMPONENT(ZiVuriScreen_CostumeShop, MenuScene)
FIELDS(heroItemList, checkImg, m_Window, m_Model, m_CostumeName)
HANDLERS(OnButton_Check) NEEDS(heroItemList, m_Model);

void ZiVuriScreen_CostumeShop::Draw() {
    SetUI_ActiveSelf(checkImg, IsCheckCostumeHero);
    // True leaves a hero out. Empty entries and those with HeroID 0 are never left out by this
    // test.
    heroItemList->checkIsSkipFilterData = [this](auto& hero) {
        return hero && hero->HeroID != 0 && !Wardrobe::IsListed(hero->HeroID, IsCheckCostumeHero);
    };
    heroItemList->callbackClickHandler = [this](auto& hero) {
        if (hero && hero->heroBaseData && !CheckSceneWaitKey()) UtilFunction::OpenWardrobe(hero, false);
    };
    // Comes after both callbacks are set, so that the list is built with this screen's filter and
    // handler.
    heroItemList->MakeHeroList();
    DrawWindow();
}

/// The wardrobe's first costume stands in the shop's window.
void ZiVuriScreen_CostumeShop::DrawWindow() {
    // The check flag plays no part here: the window shows the same costume whichever heroes the
    // list holds.
    auto heroes = Wardrobe::Carousel();
    SetUI_ActiveSelf(m_Window, !heroes.empty());
    // Needed before front(), which must not be called on an empty list.
    if (heroes.empty()) return;
    auto& costume = DataHero_Costume::Instance()->GetResourceByHeroId(heroes.front())->excelData;
    m_Model->Show(Wardrobe::Model(costume.basehero, costume.id));
    SetUI_Text(m_CostumeName, costume.costume_name);
}
