#include "framework/scenes/SSSceneManager.h"
#include "framework/settings/UserPrefs.h"
#include "menus/shared/Sample.h"
#include "state/account/ScreenChoices.h"

SAMPLE(SummonOfItems) {
    UserPrefs::PreSetInt("ItemGacha_Choice_RuneType", 2);
    ScreenChoices::m_selectGachaTab = 1;
    SSSceneManager::AddScreen("ZiVuriScreen_Gacha");
}
