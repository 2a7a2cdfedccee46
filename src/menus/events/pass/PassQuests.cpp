/*
 * Picks the quests of the season pass and decides which of them can be claimed. All finds them by
 * the pass's event type and gives an empty list without a pass, Of narrows that to one page, and
 * IsWorthClaiming also rules whether ShowOnButton leaves its button usable.
 */
#include "menus/events/pass/PassQuests.h"

#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/events/EventQuests.h"
#include "menus/shared/QuestStatus.h"
#include "state/event/EventStore.h"
#include "state/event/GMEventData.h"
#include "util/event/SeasonPassRules.h"

namespace PassQuests {

EventQuests::Quests All() {
    auto pass = UserData::lGMEventDatas->GetTarrowPassGMEventData();
    return pass ? EventQuests::OfEvent(pass->nType) : EventQuests::Quests();
}

EventQuests::Quests Of(Page page) {
    auto quests = All();
    std::erase_if(quests, [=](auto& quest) { return quest->excelData.mission_category_check != page; });
    return quests;
}

bool IsWorthClaiming(const EventQuests::Quest& quest) {
    return StatusOf(*quest) == _tagQUESTSTATUS::CLEAR && !SeasonPassRules::IsAtLastLevel();
}

void ShowOnButton(const Ref<Button>& button, const EventQuests::Quest& quest) {
    EventQuests::ShowOnButton(button, StatusOf(*quest));
    // Stricter than the status alone: at the last level even a cleared quest's button cannot be
    // pressed.
    UtilFunction::SetUI_ButtonInteractable(button, IsWorthClaiming(quest));
}

}  // namespace PassQuests
