/*
 * Fills the crest, numeral and name of an arena grade, and clears them when there is no grade.
 */
#include "menus/arena/parts/ArenaBadge.h"

#include "data/ResManager.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "state/arena/ArenaData.h"
#include "state/arena/ArenaStore.h"

using namespace UtilFunction;

COMPONENT(ArenaBadge, Component) FIELDS(rank_gradeImage, rank_gradeRoman, rank_gradeText);

void ArenaBadge::Show(const ArenaGrade& grade) {
    // An empty picture name gives null instead of a lookup, so a grade may lack a numeral.
    auto picture = [](const std::string& name) {
        return name.empty() ? nullptr : ResManager::GetResSprite(name);
    };
    SetUI_ImageEnabled(rank_gradeImage, grade ? picture(grade->excelData.rank_image_large) : nullptr);
    SetUI_ImageEnabled(rank_gradeRoman, grade ? picture(grade->excelData.rank_image_roman) : nullptr);
    SetUI_Text(rank_gradeText, grade ? grade->excelData.rank_text : "");
}

void ArenaBadge::ShowOwn() {
    Show(UserData::sArenaData->nArenaPoint, UserData::sArenaData->nMasterGradeRatio);
}

// Show fills everything first; the numeral is then removed and the name replaced, so the order
// must stay.
void ArenaBadge::ShowGroup(const ArenaGrade& grade) {
    Show(grade);
    SetUI_ImageEnabled(rank_gradeRoman, nullptr);
    if (grade) SetUI_Text(rank_gradeText, grade->excelData.rank_origin_text);
}
