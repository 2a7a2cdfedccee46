#pragma once
#include <vector>

#include "data/guild/DataGuild_Guild_Raid_RewardID.h"
#include "data/quest/DataQuest_Achievement.h"

struct BattleResultData;
struct GuildDungeonData;

/// The guild has a dungeon for each day from Monday to Friday. Screens, battle and server go by these rules.
namespace GuildDungeons {

inline constexpr int ROOT_AREA = 80000;  // a dungeon's area is this and its weekday
inline constexpr int ALL_DAYS = 0, MONDAY = 1, FRIDAY = 5;
inline constexpr int REWARD_STEP = 3;  // every so many rounds have an added reward

inline bool HasDungeon(int weekday) {
    return weekday >= MONDAY && weekday <= FRIDAY;
}
int SecondsLeftOfDay(int now);
int WeekAt(int now);  // another number from each Monday on

/// A try begins some rounds below the player's best: of today, or else of the last week.
int StartRound(const Ptr<GuildDungeonData>& day);

int RoundsCleared(const BattleResultData& result);

/// Each pays once for reaching a round, in the order of their table.
std::vector<DataQuest_Achievement::Quest> RoundQuests(int weekday);
/// What that round adds for a player whose turn of the weeks is `column`; empty when it adds nothing.
Ptr<const DataGuild_Guild_Raid_RewardID::groupData> RewardOfRound(int stage, int round, int column);

}  // namespace GuildDungeons
