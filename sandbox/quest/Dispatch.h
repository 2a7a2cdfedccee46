#pragma once
#include "state/quest/RequestMissionData.h"

class Account;

/// What stands in that slot of the player's board of requests; refuses a slot that there is not.
RequestMissionData& RequestAt(Account& player, int slot);
/// Puts that request into the slot.
RequestMissionData& PostRequest(Account& player, int slot, int requestID);
