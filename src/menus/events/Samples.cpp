/*
 * Opens the promotion mission popup with made-up missions, one sample for each kind.
 * ShowPromotionSample builds the mission in memory and passes it in the popup's argument list.
 */
#include "engine/base/TimeSpans.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Sample.h"
#include "state/quest/PromotionMissionData.h"

static void ShowPromotionSample(_tagPROMOTION_MISSION kind, int heroID, int day) {
    constexpr int FIVE_DAYS = 5 * A_DAY;
    auto mission = New<PromotionMissionData>();
    mission->MissionID = static_cast<int>(kind);
    mission->HeroID = heroID;
    mission->LoginCount = day;
    // The end is counted from the current server time, so a sample has five days left whenever it
    // is opened.
    mission->ExpireTime = UtilFunction::GetNowGmTimeSecond() + FIVE_DAYS;
    SSSceneManager::PopUp("ZiVuriPopup_PromotionMission", List{mission, false});
}

SAMPLE(GiftsForTheFifthStar) {
    ShowPromotionSample(_tagPROMOTION_MISSION::GRADE5, 1302, 1);
}

SAMPLE(GiftsForTheSixthStar) {
    ShowPromotionSample(_tagPROMOTION_MISSION::GRADE6, 1102, 3);
}

SAMPLE(GiftsForAnElement) {
    ShowPromotionSample(_tagPROMOTION_MISSION::GRADE6_FIRE, 1202, 5);
}
