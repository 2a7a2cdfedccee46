#pragma once
#include "state/guild/GuildRaidData.h"
#include "state/guild/GuildRaidResultData.h"

class Account;
struct RankingData;

/// The raid of the player's guild in one season, and the player's share of it.
struct GuildRaid : Record {
    int guildSN = 0, season = 0;
    int dayEnd = 0;  // then tickets and heroes are fresh again
    Ptr<GuildRaidDatas> stages = New<GuildRaidDatas>();
    Ptr<GuildRaidEnterUserDatas> entries = New<GuildRaidEnterUserDatas>();
    Ptr<GuildRaidDeckUseDatas> usedHeroes = New<GuildRaidDeckUseDatas>();
    Ptr<GuildRaidResultDatas> log = New<GuildRaidResultDatas>();  // the last fights
    int fights = 0;
    OrderedMap<int, int> scoreOf, fightsOf;  // by member
};

/// What the player's guild has scored in each season, for the Hall of Honour.
struct GuildRaidHistory : Record {
    OrderedMap<int, int> guildOf, scoreOf;  // by season
};

/// On a visit to the guild: a new season or guild begins anew, and on a new day the others have struck.
void CatchUpWithGuildRaid(Account& player);

int ScoreOfRaid(const GuildRaid& raid);
int GuildRaidSeason(const Account& player);  // refuses while none runs
/// The row of the player's guild; its rank is 0 until it has a score.
Ptr<RankingData> OwnGuildRaidRank(const Account& player);
