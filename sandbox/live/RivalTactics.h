#pragma once
#include "state/arena/RealTimePVPActionData.h"

class PlayerBase;

/// The next tap that a player would make for that unit, which awaits its orders in a running battle: a
/// skill, a step, a target, the blow, or the end of its turn. The battle's own automatic play chooses; the
/// battle is left as it was.
RealTimePVPActionData ChooseLiveAction(PlayerBase& unit);
