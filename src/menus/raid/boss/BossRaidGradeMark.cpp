/*
 * Draws a grade as a picture with an optional effect in a panel in front of or behind it.
 * ShowScore turns a score into a grade and hands it to Show, which also accepts no grade at all.
 */
#include "menus/raid/boss/BossRaidGradeMark.h"

#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "menus/shared/Cells.h"
#include "ui/UIScreenSprite.h"
#include "util/stage/BossRaids.h"

using namespace UtilFunction;

COMPONENT(BossRaidGradeMark, Component) FIELDS(gradeImage, gradeUIFXPanel) NEEDS(gradeImage, gradeUIFXPanel);

void BossRaidGradeMark::Show(const BossRaids::Grade& grade) {
    SetUI_ImageEnabled(gradeImage, ResManager::GetResSprite(BossRaids::PictureOf(grade)));
    // Emptied first, because Show may run again on the same mark and the effects would otherwise
    // pile up.
    Cells::Clear(gradeUIFXPanel);
    if (grade && !grade->excelData.raidboss_efx_image.empty())
        AddChild(gradeUIFXPanel, ResManager::GetResPrefab(grade->excelData.raidboss_efx_image));
}

void BossRaidGradeMark::ShowScore(int element, int score) {
    // A score of 0 or less skips the search and counts as no grade.
    Show(score > 0 ? BossRaids::GradeOfScore(element, score) : nullptr);
}
