#include "util/HeroSpine.h"

#include "data/ResManager.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/screen/Image.h"
#include "framework/Hierarchy.h"
#include "framework/UiElements.h"

void UtilFunction::FindHeroSpine(const Ref<Object>& UI_HeroSpineBase, int heroID) {
    if (!UI_HeroSpineBase) return;
    DestroyChild(UI_HeroSpineBase);
    Ref<Image> picture = UI_HeroSpineBase->Get<Image>();
    SetUI_ImageEnabled(picture, nullptr);
    if (picture) picture->SetColor({});

    auto& heroes = DataHero_HeroBase::Instance();
    auto hero = heroes ? heroes->GetResource(heroID) : nullptr;
    if (!hero) return;
    if (Ref<Object> living = ResManager::GetResPrefab(hero->excelData.heroSpine))
        AddChild(UI_HeroSpineBase, living, true);
    else
        SetUI_ImageSizeEnabled(picture, ResManager::GetResSprite(hero->excelData.Heroillust));
}
