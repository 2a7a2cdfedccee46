#pragma once
#include "menus/events/EventQuests.h"

/// The quests of the season pass that runs; none without one.
namespace PassQuests {

enum Page { REWARDS, SEASON, WEEKLY };  // their `mission_category_check`, and the tabs of the pass

EventQuests::Quests All();
EventQuests::Quests Of(Page page);
/// Whether it is done, and the pass has levels left for what it gives.
bool IsWorthClaiming(const EventQuests::Quest& quest);
/// On the button of a quest that has no cell.
void ShowOnButton(const Ref<Button>& button, const EventQuests::Quest& quest);

}  // namespace PassQuests
