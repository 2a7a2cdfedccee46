#pragma once
#include "util/stage/StageDeeds.h"

struct BossRaidResultData;
struct HeroDatas;

// What raids and the guild's dungeon count as, for the quests. Both sides count by these. Nothing counts for
// a stage without a row.

CountedDeeds DeedsOfBossRaid(int nStageIndex, const BossRaidResultData& raid, const HeroDatas& team);
CountedDeeds DeedsOfGuildDungeon(int nStageIndex);  // whatever the outcome
