#pragma once
#include "sandbox/player/Account.h"
#include "state/event/EventStates.h"
#include "state/event/EventValueData.h"

// What the player has reached in the events for which rewards give points.
inline EventValueDatas& EventValues(Account& player) {
    return player.Part<EventValueDatas>();
}
inline EventTarrowPassData& SeasonPass(Account& player) {
    return player.Part<EventTarrowPassData>();
}

/// As the season that began then ends: what it has ready, which nobody could claim any more.
void MailPassRewards(Account& player, int seasonStart);
