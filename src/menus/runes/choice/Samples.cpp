/*
 * Opens the choice of set and slot with a recipe made by hand, and passes what is chosen there on
 * to the choice of an option.
 */
#include "data/ResManagerMessage.h"
#include "data/main/DataMain_Production_List.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/Callback.h"
#include "menus/shared/Sample.h"

/// As the workshop asks: set, slot and option of a heroic rune with five stars.
SAMPLE(RuneMadeToOrder) {
    using ResManagerMessage::GetMsg;
    constexpr int CHOOSE_A_RUNE = 21532, CHOOSE_ITS_SET = 21533, CHOOSE_AN_OPTION = 22763;
    auto recipe = New<DataMain_Production_List::Row>();
    recipe->reward_base_index = 550003;
    recipe->reward_set_index = 10;
    recipe->reward_slot_index = 1000;
    recipe->reward_count = 1;
    // The callback runs after this function has returned, so it holds the recipe by its own
    // pointer. The option popup gets no callback, and its OK merely closes it.
    auto askForOption = [recipe](int set, int slot) {
        SSSceneManager::PopUp("ZiVuriPopup_SelectRuneOption",
                              List{GetMsg(CHOOSE_AN_OPTION), "", Value(), 0, set, slot, recipe});
    };
    SSSceneManager::PopUp("ZiVuriPopup_SelectRuneType",
                          List{GetMsg(CHOOSE_A_RUNE), GetMsg(CHOOSE_ITS_SET), Value(), 0, 1,
                               CallbackOf<int, int>(askForOption)});
}
