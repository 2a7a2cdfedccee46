/*
 * Sets the stored login type to 0 and then restarts the game, which thus begins with that value.
 */
#include "framework/Application.h"
#include "framework/settings/PlayerPrefManager.h"
#include "menus/shared/Sample.h"

SAMPLE(FirstStart) {
    PlayerPrefManager::Setting_LoginType = 0;
    UtilFunction::GameReStart(true);
}
