/*
 * Ranks guilds and members by their raid scores, for the running season and for up to four past
 * ones. The scores of the player's guild come from the GuildRaid record and its history; those of
 * the others are worked out anew on each call and stored nowhere. Both kinds go through
 * RankedByScore, which drops rows without a score and numbers the rest.
 */
#include "engine/base/TolerantSort.h"
#include "sandbox/guild/GuildRaid.h"
#include "sandbox/guild/GuildRankings.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/player/Chance.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/EventCalendar.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Datas.h"
#include "state/guild/GuildData.h"
#include "state/social/RankingData.h"

// The rankings of the guild's raid. What the other guilds score follows from the season, and how much of it
// has passed.

namespace {

// Must match the two weeks that GuildRaid.cpp gives a season, or the past seasons get wrong dates
// and scores.
constexpr int DAYS_OF_SEASON = 14;

int ScoreOfOtherGuild(const GuildData& guild, int season, int days) {
    constexpr int SCORE_OF_A_DAY = 12'000;  // at least, for each step of its strength
    // Low numbers are the strong guilds: number 1 gets OTHER_GUILDS + 1, and number OTHER_GUILDS
    // gets 2.
    int strength = std::max(OTHER_GUILDS + 2 - guild.GuildSN, 1);
    // The seed depends on season and guild alone, so repeated calls agree and the score grows
    // evenly by day: 3 days at strength 5 and a draw of 15,000 make 225,000.
    return days * strength * Chance(season * 100 + guild.GuildSN).Between(SCORE_OF_A_DAY, 2 * SCORE_OF_A_DAY);
}

RankingDatas RankedByScore(std::vector<Ptr<RankingData>> rows, int season) {
    // Rows without a score go first, so the ranks run from 1 without gaps. Equal scores still get
    // different ranks.
    std::erase_if(rows, [](auto& row) { return row->nScore < 1; });
    TolerantSort(rows, [](auto& a, auto& b) { return a->nScore > b->nScore; });
    for (int rank = 0; auto& row : rows) {
        row->nNum = row->nRanking = ++rank;
        row->nSeason = season;
    }
    RankingDatas ranking;
    ranking.Datas = rows;
    return ranking;
}

RankingDatas GuildsInRaid(const Account& player) {
    const GuildRaid& raid = player.Part<GuildRaid>();
    // The first stage tells when the season began. Fifty hours later the others have 3 days of
    // score; without stages they have 1.
    int begun = raid.stages->Datas.Count() > 0 ? raid.stages->Datas.begin()->second->nStartTime : Now();
    std::vector<Ptr<RankingData>> rows;
    for (auto& guild : AllGuilds(player)) {
        rows.emplace_back(RankingRowOf(*guild))->nScore =
            guild->GuildSN == raid.guildSN
                ? ScoreOfRaid(raid)
                : ScoreOfOtherGuild(*guild, raid.season, (Now() - begun) / A_DAY + 1);
    }
    return RankedByScore(rows, raid.season);
}

RankingDatas MembersInRaid(const Account& player) {
    const GuildRaid& raid = player.Part<GuildRaid>();
    std::vector<Ptr<RankingData>> rows;
    for (auto& [csn, score] : raid.scoreOf) {
        auto member = OwnGuild(player).GetGuildMemberData(csn);
        // A member who has left the guild drops out of this list, though the guild's total keeps
        // the score.
        if (!member) continue;
        RankingData& row = *rows.emplace_back(RankOf(*member, score));
        row.nGuildSN = raid.guildSN;
        row.sGuildName = OwnGuild(player).GuildName;
        row.nLoseCount = *raid.fightsOf.Find(csn);
    }
    return RankedByScore(rows, raid.season);
}

/// Only what the player's guild has scored is known. One that the player has founded since took no part.
int ScoreOfPastSeason(const Account& player, const GuildData& guild, int season) {
    const auto& history = player.Part<GuildRaidHistory>();
    if (auto own = history.guildOf.Find(season); own && *own == guild.GuildSN)
        return *history.scoreOf.Find(season);
    // A full season uses the same seed as the live ranking, so the hall shows what that ranking
    // reached on its last day.
    return guild.GuildSN > OTHER_GUILDS ? 0 : ScoreOfOtherGuild(guild, season, DAYS_OF_SEASON);
}

}  // namespace

Ptr<RankingData> OwnGuildRaidRank(const Account& player) {
    auto own = FirstWith(GuildsInRaid(player).Datas, &RankingData::nGuildSN, OwnGuild(player).GuildSN);
    return own ? own : New<RankingData>();
}

ANSWER(CI_GuildRaid_GetRankingData, RESULT) {
    NeedGuild(player, request.Decode4());
    reply << GuildsInRaid(player) << MembersInRaid(player) << OwnGuildRaidRank(player);
}

ANSWER(CI_GuildRaid_GetHallOfHonor, RESULT) {
    constexpr int SEASONS_IN_HALL = 4;
    RealTimeArenaHallOfHonorData hall;
    // This refuses when no raid runs, so the event read on the next line is there.
    int current = GuildRaidSeason(player);
    int begun = RunningEvent(player, _tagGMEVENT_TYPE::EVENTPAGE_GUILD_RAID)->nStartDate;
    // In season 10 the hall shows 9 down to 6, in season 3 just 2 and 1, and in season 1 it stays
    // empty.
    for (int season = current - 1; season >= std::max(current - SEASONS_IN_HALL, 1); --season) {
        std::vector<Ptr<RankingData>> rows;
        for (auto& guild : AllGuilds(player)) {
            RankingData& row = *rows.emplace_back(RankingRowOf(*guild));
            row.nScore = ScoreOfPastSeason(player, *guild, season);
            // Counted back from the running season: the one before it began 14 days earlier and
            // ended one second before the present start.
            row.nSeasonStartTime = begun - (current - season) * DAYS_OF_SEASON * A_DAY;
            row.nSeasonEndTime = row.nSeasonStartTime + DAYS_OF_SEASON * A_DAY - 1;
            // The hall shows the master's hero, and takes the emblem from the draws.
            row.nHeroIndex = Need(guild->GetGuildMemberData(guild->GuildMasterCSN))->DefenderHeroID;
            row.nDrawCount = guild->EmblemType;
        }
        hall.Datas.Set(season, new RankingDatas(RankedByScore(rows, season)));
    }
    reply << hall;
}
