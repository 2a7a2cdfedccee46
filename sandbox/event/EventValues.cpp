/*
 * Hands the player's event values and season pass over at login.
 */
#include "sandbox/event/EventValues.h"

#include "sandbox/account/LoginState.h"

AT_LOGIN(EventValues) {
    login.mEventValueDatas = player.Part<EventValueDatas>();
    login.sEventTarrowPassData = player.Part<EventTarrowPassData>();
}
