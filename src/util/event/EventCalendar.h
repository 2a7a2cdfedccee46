#pragma once
#include <string>

#include "state/event/EventType.h"
#include "state/event/GMEventType.h"

/// Which events run for the player: by the operators' schedule, the age of the account, or the player's
/// progress. Worked out anew at every question.
namespace NetworkManager {

/// GMT seconds; 0 when it does not run. With `isCheckBuyAmount` a pack that was bought as often as it can be
/// is over.
int GetEventExpireTime(_tagEVENT_TYPE nEventType, bool isCheckBuyAmount = false);
bool isEventCondition(_tagEVENT_TYPE nEventType, bool isCheckBuyAmount = false);

std::string GetEventPrefabName(_tagEVENT_TYPE nEventType);  // its page; empty when it has none
/// The operators' event with which it runs; NONE for one that goes by a rule of its own.
_tagGMEVENT_TYPE GetScheduledKind(_tagEVENT_TYPE nEventType);

}  // namespace NetworkManager
