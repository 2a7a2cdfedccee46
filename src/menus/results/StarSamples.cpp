/*
 * Builds a grade by hand, with two of three missions met, and opens the star popup on it without a
 * battle.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/stage/StageClearGrade.h"

SAMPLE(TwoStarsOfAStage) {
    constexpr int MEADOW = 100101, BORIN = 1101;
    auto grade = New<StageClearGrade>();
    grade->nStageIndex = MEADOW;
    grade->nTotalStar = 2;
    grade->aLastClearStar = {1, 1, 0};
    SSSceneManager::PopUp("ZiVuriPopup_ClearStageMission", List{grade, BORIN, 0});
}
