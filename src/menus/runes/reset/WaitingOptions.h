#pragma once
#include "engine/base/Ptr.h"

struct RuneData;
struct RuneOptionResetData;

/// The player's rune, as it still is, for which these options were rolled. Empty when none were, or it is
/// gone.
Ptr<RuneData> RuneThatOptionsWaitFor(const RuneOptionResetData& rolled);
