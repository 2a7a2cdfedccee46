#pragma once
#include "engine/base/Record.h"

/// How strong a hero was before it awoke, for the popup that shows the difference.
struct GetBeforeAwakenData : Record {
    int HP = 0, ATK = 0, DEF = 0;
};
