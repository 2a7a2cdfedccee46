#pragma once
#include "util/stage/StageDeeds.h"

struct ArenaMatchUserData;
struct HeroDatas;

// What fights in the arena count as, for the quests. Both sides count by these.

CountedDeeds DeedsOfArenaPoints(int points);
/// `team`: the heroes that have won.
CountedDeeds DeedsOfArenaWin(const BattleResultData& result, const HeroDatas& team,
                             const ArenaMatchUserData& opponent);
