#pragma once
#include <string>

#include "state/event/EventType.h"

/// Which events run for the player: by the operators' schedule, the age of the account, or the player's
/// progress. Worked out anew at every question.
namespace NetworkManager {

/// GMT seconds; 0 when it does not run. With `isCheckBuyAmount` a pack that was bought as often as it can be
/// is over.
int GetEventExpireTime(_tagEVENT_TYPE nEventType, bool isCheckBuyAmount = false);
bool isEventCondition(_tagEVENT_TYPE nEventType, bool isCheckBuyAmount = false);

std::string GetEventPrefabName(_tagEVENT_TYPE nEventType);  // its page; empty when it has none

}  // namespace NetworkManager
