/*
 * Defines two samples, one that switches the quest alarm on and one that opens a popup for a fixed
 * hero.
 */
#include "framework/scenes/SSSceneManager.h"
#include "menus/quests/alarm/UIQuestAlarm.h"
#include "menus/shared/Sample.h"
#include "state/hero/HeroShowData.h"

/// Tours keep the alarm hidden.
SAMPLE(QuestAlarm) {
    UIQuestAlarm::Instance()->GetObject().SetActive(true);
}

SAMPLE(HeroTake) {
    constexpr int CORWIN = 1304;
    SSSceneManager::PopUp("ZiVuriPopup_HeroTake", HeroShowData::OfKind(CORWIN));
}
