/*
 * Describes the one field of the waiting mini-game.
 */
#include "state/event/MiniGameData.h"

#include "engine/base/Describe.h"

DESCRIBE(MiniGameData, nMiniGameRewardID)
