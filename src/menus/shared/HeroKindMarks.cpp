/*
 * Looks up the hero's row and turns its element and class numbers into sprite names, with one
 * helper for both images.
 */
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
    auto show = [](const Ref<Image>& image, const char* pattern, int number) {
        // An element of 3 asks for the sprite i_a_3. Numbers below 1 ask for none and pass null,
        // and an unknown hero takes that same way with 0.
        UtilFunction::SetUI_ImageEnabled(
            image, number > 0 ? ResManager::GetResSprite(Format(pattern, number)) : nullptr);
    };
    show(element, "i_a_{0}", hero ? hero->excelData.elenemt : 0);
    show(heroClass, "i_c_{0}", hero ? hero->excelData.classtype : 0);
}
