/*
 * Shows the new level and the limits of action points around it, and holds the panel for three
 * seconds. Only then does it set screen->waiting to LEVEL_UP, which lets the button or RepeatLoop
 * close it and go on to the retry buttons.
 */
#include "menus/results/battle/ResultLevelUp.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"
#include "menus/results/battle/ZiVuriPopup_BattleResult.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "util/item/HeldItems.h"

using namespace UtilFunction;

COMPONENT(ResultLevelUp, Component)
FIELDS(LevelUp_PlayerLv, LevelUp_Ap_After, LevelUp_Ap_Before, LevelUp_Tourch) HANDLERS(OnButtonLevelUp);

void ResultLevelUp::Show() {
    int level = UserData::sCharacterData->GetPlayerLevel();
    SetUI_TextNumber(LevelUp_PlayerLv, level);
    // The stored level is already the new one, so the limit before it is that of one level lower.
    SetUI_TextNumber(LevelUp_Ap_Before, NetworkManager::MaxApAtLevel(level - 1));
    SetUI_TextNumber(LevelUp_Ap_After, NetworkManager::MaxApAtLevel(level));
    SetUI_ActiveSelf(LevelUp_Tourch, false);
    GetObject().SetActive(true);
    AudioController::PlayEffect("LVL_up_user");
    StartLasting(WaitLevelUp());
}

Routine ResultLevelUp::WaitLevelUp() {
    constexpr float FANFARE = 3;
    co_await Seconds(FANFARE);
    SetUI_ActiveSelf(LevelUp_Tourch, true);
    screen->waiting = ZiVuriPopup_BattleResult::Waiting::LEVEL_UP;
}

void ResultLevelUp::OnButtonLevelUp() {
    // Ignores clicks until WaitLevelUp has finished.
    if (screen->waiting != ZiVuriPopup_BattleResult::Waiting::LEVEL_UP) return;
    GetObject().SetActive(false);
    screen->OnButtonRetryDrawUI();
}
