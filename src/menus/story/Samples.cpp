/*
 * Opens the story popup at row 10100, outside of a battle, with no callback and with stage 100101.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"

SAMPLE(FirstStory) {
    SSSceneManager::PopUp("ZiVuriPopup_Story", List{10100, false, Value(), 100101});
}
