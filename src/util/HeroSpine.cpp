/*
 * Fills a place on the screen with a hero's portrait, or finds a still picture of him. Both forms
 * of FindHeroSpine empty the place with Clear, look the hero up with Find and let Show choose
 * between prefab and illustration. They differ in where the prefab's name comes from: the hero
 * table or the player's own HeroData.
 */
#include "util/HeroSpine.h"

#include "data/ResManager.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/motion/Portrait.h"
#include "engine/screen/Image.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "state/hero/HeroData.h"

namespace {

void Clear(const Element& place) {
    UtilFunction::DestroyChild(place, true);
    Ref<Image> picture = place->Get<Image>();
    if (!picture) return;
    UtilFunction::SetUI_ImageEnabled(picture, nullptr);
    picture->SetColor({});
}

void Show(const Element& place, std::string_view living, std::string_view illustration) {
    Ref<Image> picture = place->Get<Image>();
    Ref<Object> portrait = ResManager::GetResPrefab(living);
    // The illustration is looked up only when no prefab is found.
    if (!portrait)
        return UtilFunction::SetUI_ImageSizeEnabled(picture, ResManager::GetResSprite(illustration));
    if (picture) place->SetSize({0, 0});  // an earlier picture had made it as large as itself
    UtilFunction::AddChild(place, portrait, true);
}

Ptr<const DataHero_HeroBase::groupData> Find(int heroID) {
    auto& heroes = DataHero_HeroBase::Instance();
    return heroes ? heroes->GetResource(heroID) : nullptr;
}

}  // namespace

namespace UtilFunction {

void FindHeroSpine(const Element& UI_HeroSpineBase, int heroID) {
    if (!UI_HeroSpineBase) return;
    Clear(UI_HeroSpineBase);
    if (auto hero = Find(heroID))
        Show(UI_HeroSpineBase, hero->excelData.heroSpine, hero->excelData.Heroillust);
}
void FindHeroSpine(const Element& heroSpineBase, const Ptr<HeroData>& sHeroData) {
    if (!heroSpineBase) return;
    // Clearing comes before the lookup, so a null or unknown hero leaves the place empty instead
    // of showing the previous one.
    Clear(heroSpineBase);
    auto hero = sHeroData ? Find(sHeroData->HeroID) : nullptr;
    if (hero) Show(heroSpineBase, sHeroData->GetHeroSpine(), hero->excelData.Heroillust);
}

Ptr<Sprite> PictureOf(const Ptr<HeroData>& hero) {
    auto kind = hero ? Find(hero->HeroID) : nullptr;
    if (!kind) return {};
    Ref<Object> living = ResManager::GetResPrefab(hero->GetHeroSpine());
    Ref<Portrait> portrait = living ? living->FindIn<Portrait>() : nullptr;
    // A prefab without a Portrait also falls back to the illustration, whereas Show takes whatever
    // prefab it finds.
    return portrait ? portrait->GetSprite() : ResManager::GetResSprite(kind->excelData.Heroillust);
}

}  // namespace UtilFunction
