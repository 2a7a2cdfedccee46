/*
 * Opens the event story popup with three story ids and a picture name for each.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/shared/Sample.h"

SAMPLE(ChaptersOfAStory) {
    SSSceneManager::PopUp("ZiVuriPopup_EventStory", List{List{5010100, 5010200, 5010300},
                                                         List{"Land_Plain", "Land_Lake", "Land_Bridge"}});
}
