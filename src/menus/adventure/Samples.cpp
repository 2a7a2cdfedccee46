#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"
#include "state/stage/PreLocalStatus.h"

using PreLocalStatus::g_SelectStageInfo;

SAMPLE(AllStarsOfAnArea) {
    g_SelectStageInfo->Open_Clear_All_Stage_AreaId = 6;
    g_SelectStageInfo->Open_Clear_All_Stage_Star = 2;
    SSSceneManager::AddScreen("ZiVuriScreen_Area", List{true});
}
