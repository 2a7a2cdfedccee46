/*
 * Picks stage 100101 before opening the popup, whose page reads that selection.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/stage/PreLocalStatus.h"

SAMPLE(AutoPlaySettings) {
    PreLocalStatus::g_SelectStageInfo->nStageIndex = 100101;
    SSSceneManager::PopUp("ZiVuriPopup_IngameSetting");
}
