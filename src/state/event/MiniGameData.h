#pragma once
#include "engine/base/Record.h"

/// The mini-game that waits to be played.
struct MiniGameData : Record {
    int nMiniGameRewardID = 0;  // 0: there is none
};
