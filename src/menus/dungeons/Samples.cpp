/*
 * Two samples that open the rift popup with fixed parameters: one rift that still runs, one whose
 * end has passed.
 */
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Sample.h"

SAMPLE(RiftOfAnotherPlayer) {
    constexpr int RIFT_OF_THE_PALADIN = 36001, SOMEBODY = 987654;
    int end = UtilFunction::GetNowGmTimeSecond() + 1800;
    SSSceneManager::PopUp("ZiVuriPopup_OpenRiftDungeon",
                          List{RIFT_OF_THE_PALADIN, SOMEBODY, "Maren", 0, end, false, false, false});
}

SAMPLE(RiftOfAGuildThatHasClosed) {
    constexpr int GILDED_RIFT = 30300;
    // One second ago, so this end already lies in the past, while the other sample's lies 1800
    // seconds, half an hour, ahead.
    int end = UtilFunction::GetNowGmTimeSecond() - 1;
    SSSceneManager::PopUp("ZiVuriPopup_OpenRiftDungeon",
                          List{GILDED_RIFT, 0, "", 0, end, false, false, false});
}
