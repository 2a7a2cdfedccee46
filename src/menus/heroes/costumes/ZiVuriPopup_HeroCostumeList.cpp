/*
 * Lists the heroes that the wardrobe can dress and returns the HeroID of the one clicked. The
 * filter set in OnCreate reads IsCheckCostumeHero each time it runs, so the check button only has
 * to flip the flag and redraw.
 */
#include "engine/objects/ComponentClass.h"
#include "framework/elements/UiElements.h"
#include "menus/heroes/costumes/Wardrobe.h"
#include "menus/shared/MenuScene.h"
#include "menus/shared/heroes/HeroItemList.h"

/// Asks whom the wardrobe is to dress, and answers with the kind of hero.
class ZiVuriPopup_HeroCostumeList : public MenuScene {
public:
    void OnCreate() override;
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButton_Check();

    Ref<HeroItemList> heroItemList;
    Ref<Object> checkImg;

private:
    bool IsCheckCostumeHero = true;  // only those with a costume on sale
};

COMPONENT(ZiVuriPopup_HeroCostumeList, MenuScene)
FIELDS(heroItemList, checkImg) HANDLERS(OnButton_Check) NEEDS(heroItemList);

void ZiVuriPopup_HeroCostumeList::OnCreate() {
    MenuScene::OnCreate();
    heroItemList->checkIsSkipFilterData = [this](auto& hero) {
        return !Wardrobe::IsListed(hero->HeroID, IsCheckCostumeHero);
    };
    // The wardrobe reads this as the first return value and takes 0 for no answer.
    heroItemList->callbackClickHandler = [this](auto& hero) { Answer(hero->HeroID); };
}

void ZiVuriPopup_HeroCostumeList::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // Set again at each opening, so that the filter chosen last time does not carry over.
    IsCheckCostumeHero = true;
}

void ZiVuriPopup_HeroCostumeList::Draw() {
    UtilFunction::SetUI_ActiveSelf(checkImg, IsCheckCostumeHero);
    heroItemList->MakeHeroList();
    heroItemList->TutorialMoveScroll(0);
}

void ZiVuriPopup_HeroCostumeList::OnButton_Check() {
    IsCheckCostumeHero = !IsCheckCostumeHero;
    Redraw();
}
