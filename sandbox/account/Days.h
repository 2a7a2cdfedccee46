#pragma once
#include "engine/base/Record.h"

class Account;

/// Nothing ticks in the game server: before each answer this does what time has done since the last one.
void CatchUp(Account& player);

/// Resets that the client has yet to hear of, with its next login or refresh.
struct UntoldResets : Record {
    bool isNewDay = false, isNewWeek = false;
};
