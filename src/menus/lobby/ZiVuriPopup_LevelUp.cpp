/*
 * Shows the level just reached and the energy limits of that level and of the one below. `Draw`
 * reads the level from the account data, which must therefore be up to date before the popup
 * opens, while `OnSet` starts a routine that holds the tap prompt back for one second. That prompt
 * is also the lock, as `OnCloseButton` does nothing while it is hidden.
 */
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/AudioController.h"
#include "menus/shared/MenuScene.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "util/item/HeldItems.h"

/// The player's new level, and the energy that comes with it. A tap closes it once it has been seen.
class ZiVuriPopup_LevelUp : public MenuScene {
public:
    void OnSet(const Value& data) override {
        MenuScene::OnSet(data);
        StartRoutine(WaitLevelUp());
    }

protected:
    void Draw() override {
        int level = UserData::sCharacterData->GetPlayerLevel();
        LevelUp_PlayerLv->SetText(std::to_string(level));
        LevelUp_Ap_After->SetText(std::to_string(NetworkManager::MaxApAtLevel(level)));
        // The old limit is worked out and not remembered: at level 10 it is the limit of level 9.
        LevelUp_Ap_Before->SetText(std::to_string(NetworkManager::MaxApAtLevel(level - 1)));
    }
    void OnCloseButton() {
        if (LevelUp_Tourch->ActiveSelf()) Close();
    }

    Ref<Label> LevelUp_PlayerLv, LevelUp_Ap_After, LevelUp_Ap_Before;
    Ref<Object> LevelUp_Tourch;  // asks for the tap

private:
    Routine WaitLevelUp() {
        AudioController::PlayEffect("LVL_up_user");
        LevelUp_Tourch->SetActive(false);
        co_await Seconds(1);
        LevelUp_Tourch->SetActive(true);
    }
};

COMPONENT(ZiVuriPopup_LevelUp, MenuScene)
FIELDS(LevelUp_PlayerLv, LevelUp_Ap_After, LevelUp_Ap_Before, LevelUp_Tourch)
HANDLERS(OnCloseButton)
NEEDS(LevelUp_PlayerLv, LevelUp_Ap_After, LevelUp_Ap_Before, LevelUp_Tourch);
