#include "menus/shared/HeroKindMarks.h"

#include "data/ResManager.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/screen/Image.h"
#include "framework/elements/UiElements.h"
#include "ui/UIScreenSprite.h"

void ShowHeroKindMarks(const Ref<Image>& element, const Ref<Image>& heroClass, int heroID) {
    auto hero = FindRowOf<DataHero_HeroBase>(heroID);
    UtilFunction::SetUI_ImageEnabled(
        element, hero ? ResManager::GetResSprite(Format("i_a_{0}", hero->excelData.elenemt)) : nullptr);
    UtilFunction::SetUI_ImageEnabled(
        heroClass, hero ? ResManager::GetResSprite(Format("i_c_{0}", hero->excelData.classtype)) : nullptr);
}
