/*
 * Ties each remembered place to the name of its setting, which must stay stable.
 */
#include "state/stage/VisitedModes.h"

namespace VisitedModes {

StoredSetting<int> tower("UserPrefs_Arena_TowerDungeon"), arena("UserPrefs_Arena_PVPDungeon"),
    bossRaid("UserPrefs_BossRaid_Dungeon"), labyrinth("UserPrefs_Labyrinth_Dungeon");

}  // namespace VisitedModes
