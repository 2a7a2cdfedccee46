/*
 * Shows a hero's numbers, fills its experience bar and opens the screens that raise its level or
 * grade. A draw hands the hero to the HeroSheet on the same object, then fills the bar and sets
 * both buttons from level and star grade. The page stores nothing about the hero: the grade button
 * takes it from CurrentHero when pressed, not from the last draw.
 */
#include "data/RowOf.h"
#include "data/main/heroes/DataMain_HeroExp.h"
#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/Slider.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/heroes/info/HeroInfoPage.h"
#include "menus/shared/heroes/detail/HeroSheet.h"
#include "state/hero/CurrentHero.h"
#include "util/hero/HeroChecks.h"

using namespace UtilFunction;

/// A hero's numbers, and the way to its next level or grade.
class ZiVuriScreen_HeroInfo_Ability : public HeroInfoPage {
protected:
    void Draw(const Ptr<HeroShowData>& hero) override;
    void OnButton_LevelUp() { SSSceneManager::AddScreen("ZiVuriScreen_HeroLevel"); }
    void OnButton_GradeUp();
    void OnButton_Help() { SSSceneManager::CheckPopUp("ZiVuriPopup_HeroInfo_Ability"); }

    Ref<Label> uiExpText;
    Ref<Slider> uiExpSlider;
    Ref<Button> levelButton, gradeButton;
    Ref<Object> uiGradeIndicator;

private:
    void DrawExp(const HeroData& hero);
};

COMPONENT(ZiVuriScreen_HeroInfo_Ability, HeroInfoPage)
FIELDS(uiExpText, uiExpSlider, levelButton, gradeButton, uiGradeIndicator)
HANDLERS(OnButton_LevelUp, OnButton_GradeUp, OnButton_Help);

void ZiVuriScreen_HeroInfo_Ability::Draw(const Ptr<HeroShowData>& hero) {
    GetObject().Get<HeroSheet>()->Show(hero);
    DrawExp(*hero);
    bool grows = !IsExceptionHero(hero->heroBaseData, false, true, true);
    // Levelling and grading exclude each other: below the top level only the level button works,
    // at the top level only the grade button, and at the top level with MAX_STARS neither does.
    bool rises = grows && hero->isMaxLevel() && hero->StarGrade < HeroData::MAX_STARS;
    SetUI_ButtonInteractable(levelButton, grows && !hero->isMaxLevel());
    SetUI_ButtonInteractable(gradeButton, rises);
    SetUI_ActiveSelf(uiGradeIndicator, rises && hero->GetPossibleGradeUp());
}

void ZiVuriScreen_HeroInfo_Ability::DrawExp(const HeroData& hero) {
    auto level = hero.isMaxLevel() ? nullptr : FindRowOf<DataMain_HeroExp>(hero.Level);
    // A null level means either a hero at its top level or a level without a row, and both show a
    // full bar. StarGrade is used as a plain index into listGrade, so its range has to be checked
    // before that.
    if (!level || hero.StarGrade < 0 || hero.StarGrade >= std::ssize(level->listGrade)) {
        SetUI_Text(uiExpText, "MAX");
        return SetUI_Slider(uiExpSlider, 1);
    }
    auto& step = level->listGrade[hero.StarGrade];
    // Exp is a running total and nExp is where this level begins. With Exp 1250, nExp 1000 and
    // nNeedExp 400 the text is 250/400 and the bar stands at 0.625.
    int gained = hero.Exp - step.nExp;
    SetUI_Text(uiExpText, Format("{0:#,0}/{1:#,0}", gained, step.nNeedExp));
    // The lower bound of 1 keeps a row with nNeedExp 0 from dividing by zero.
    SetUI_Slider(uiExpSlider, static_cast<float>(gained) / static_cast<float>(std::max(step.nNeedExp, 1)));
}

void ZiVuriScreen_HeroInfo_Ability::OnButton_GradeUp() {
    SSSceneManager::AddScreen("ZiVuriScreen_Hero_Grade", List{Value(List{CurrentHero::selectHero()})});
}
