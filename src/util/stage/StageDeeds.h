#pragma once
#include "util/quest/QuestRules.h"

struct BattleResultData;
struct HeroData;
struct ListInventoryDatas;

// What the result of a stage counts as, for the quests. Both sides count by these.

struct CountedDeed {
    QuestDeed deed;
    int count = 1;
    bool isLevel = false;  // its counter is raised to `count`, not by it
};
using CountedDeeds = std::vector<CountedDeed>;

/// The client counts them.
void CountDeeds(const CountedDeeds& deeds);

/// `towerFloor` is the player's in that tower, with this win.
CountedDeeds DeedsOfStageResult(const BattleResultData& result, bool isAuto, int towerFloor,
                                const ListInventoryDatas& stageRewards);
/// `isOfEvent`: the player has chosen this hero for the running event.
CountedDeeds DeedsOfNewLevel(const HeroData& hero, bool isOfEvent);

/// The points that a floor of the tower with that difficulty gives.
int TowerPointsOf(int difficulty);
