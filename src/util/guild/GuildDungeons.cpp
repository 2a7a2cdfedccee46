/*
 * Holds the calendar and the round arithmetic of the guild dungeons. Days and weeks are counted on
 * a clock shifted by the region's season offset, while rounds, quests and rewards come from the
 * battle result, tuning values and tables.
 */
#include "util/guild/GuildDungeons.h"

#include "data/RowOf.h"
#include "data/guild/DataGuild_Guild_Raid_AddReward.h"
#include "data/guild/DataGuild_Guild_Raid_RewardID.h"
#include "data/item/DataItem_Item.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/QuestType.h"
#include "engine/base/TimeSpans.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "state/guild/GuildDungeonData.h"
#include "state/stage/BattleResultData.h"
#include "state/stage/GameResult.h"

namespace GuildDungeons {

static int OnSeasonClock(int now) {
    return now + UtilFunction::GetResionSeasonInitOffSetTime() * AN_HOUR;
}

int SecondsLeftOfDay(int now) {
    // Ranges from 1 to a full day: at the very start of a day the remainder is 0 and the whole day
    // is left.
    return A_DAY - OnSeasonClock(now) % A_DAY;
}

int WeekAt(int now) {
    constexpr int MONDAY_TO_THURSDAY = 3;  // the count of seconds began on a Thursday
    // Day 0 was a Thursday and gives 3 / 7 = 0; day 4, the first Monday, gives 7 / 7 = 1.
    return (OnSeasonClock(now) / A_DAY + MONDAY_TO_THURSDAY) / 7;
}

int StartRound(const Ptr<GuildDungeonData>& day) {
    if (!day) return 1;
    // With a tuned distance of 5, a best of 12 starts at round 7 and a best of 3 at round 1.
    return std::max(1, day->nEnterCount != 0
                           ? day->nShowMyBestRound - Tuning("c_guild_dungeon_jumping_round")
                           : day->nPrevShowMyBestRound - Tuning("c_guild_dungeon_jumping_round_weak"));
}

int RoundsCleared(const BattleResultData& result) {
    // A round that was not won does not count, so losing in round 8 gives 7.
    return std::max(result.nRound - (result.eResult == _tagGAME_RESULT_TYPE::WIN ? 0 : 1), 0);
}

std::vector<DataQuest_Achievement::Quest> RoundQuests(int weekday) {
    std::vector<DataQuest_Achievement::Quest> quests;
    for (auto& quest : DataQuest_Achievement::Instance()->GetResEnumerator())
        if (quest.Type() == _tagQUESTTYPE::GUILDDUNGEON_QUEST &&
            quest.excelData.value0 == ROOT_AREA + weekday)
            quests.push_back(&quest);
    return quests;
}

Ptr<const DataGuild_Guild_Raid_RewardID::groupData> RewardOfRound(int stage, int round, int column) {
    auto weeks = DataGuild_Guild_Raid_AddReward::Instance()->FindResource(stage, round);
    if (!weeks || column < 0 || column >= std::ssize(weeks->listWeekRewardData)) return {};
    auto reward =
        FindRowOf<DataGuild_Guild_Raid_RewardID>(weeks->listWeekRewardData[static_cast<size_t>(column)]);
    // A reward whose item is not in the item table is treated as none.
    return reward && FindRowOf<DataItem_Item>(reward->excelData.itemid) ? reward : nullptr;
}

}  // namespace GuildDungeons
