#pragma once
#include "engine/base/Record.h"

struct RuneData;

/// The rune of an item whose options are fixed, without a serial; empty for any other item. The player is
/// shown what the servers give.
Ptr<RuneData> FixedRune(int itemID);
