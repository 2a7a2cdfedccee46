/*
 * Finds the difficulty of challenge missions whose range of levels holds the player's level.
 */
#include "data/quest/DataQuest_Challenge_Mission.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataQuest_Challenge_Mission, challenge_mission_level, challenge_mission_min, challenge_mission_max)
}

TABLE(DataQuest_Challenge_Mission).Key("challenge_mission_level").KeysFromOne().FollowsLanguage();

Ptr<const DataQuest_Challenge_Mission::groupData> DataQuest_Challenge_Mission::GetResourceByUserLevel(
    int nLevel) {
    // Both ends belong to the range: 10 to 20 takes 10 and 20 but not 21. Where ranges overlap the
    // first row wins; a level outside them all gives null.
    for (auto& row : GetResEnumerator())
        if (row.excelData.challenge_mission_min <= nLevel && nLevel <= row.excelData.challenge_mission_max)
            return &row;
    return nullptr;
}
