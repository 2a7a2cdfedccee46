/*
 * Gathers the opening and closing of the rune popups, so that callers need not know scene names or
 * the layout of their data. The list and the two info popups are closed together by
 * CloseRunePopup, while CloseInfo leaves the list standing.
 */
#include "menus/runes/equip/RunePopups.h"

#include "framework/StageChecks.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/runes/eEnchantType.h"
#include "net/Tuning.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/hero/CurrentHero.h"

void RunePopups::Show(const std::string& name, const List& data, SSCallBackDelegate onClosed) {
    // With the shield off, touches reach the list behind the popup. The name is captured by value
    // because the callback may run after Show has returned.
    auto letTouchesPass = [name](SSController&) { SSSceneManager::ShieldOff(name); };
    SSSceneManager::CheckPopUp(name, data, letTouchesPass, std::move(onClosed));
}

void RunePopups::Close(const std::string& name) {
    SSSceneManager::CheckSceneClose(name);
}

void RunePopups::CloseInfo() {
    Close(ITEM_INFO);
    Close(SLOT_INFO);
}

void RunePopups::CloseRunePopup() {
    CloseInfo();
    Close(ITEM_LIST);
}

void RunePopups::OpenManagement() {
    if (UtilFunction::CheckGame_StageClear(Tuning("c_button_rune_manage_open"), 1))
        SSSceneManager::PopUp("ZiVuriPopup_HeroRune", CurrentHero::selectHero());
}

void RunePopups::OpenLevelPopupInBag(int isn) {
    SSSceneManager::PopUp("ZiVuriPopup_Rune_Level", List{eEnchantType::ItemInven, isn});
}

void RunePopups::OpenLevelPopupOnHero(int slot) {
    SSSceneManager::PopUp("ZiVuriPopup_Rune_Level", List{eEnchantType::ItemHero, slot});
}

bool IsHighRunePlayer() {
    // The comparison is strict: a player with exactly the threshold does not count.
    return UserData::sCharacterData->PlayerExp > Tuning("c_user_rune_check_exp");
}
