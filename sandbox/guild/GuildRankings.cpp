/*
 * Builds ranking rows for guilds and sorts them by dungeon, PvP or general score. RankingRowOf
 * fills in what describes a guild, and its callers add score and rank. GuildRanking does so for
 * the request answered here and for PlaceInRanking.
 */
#include "sandbox/guild/GuildRankings.h"

#include "engine/base/TolerantSort.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/server/Answer.h"
#include "state/guild/GuildData.h"

Ptr<RankingData> RankingRowOf(const GuildData& guild) {
    auto row = New<RankingData>();
    row->nCSN = guild.GuildMasterCSN;
    row->sName = guild.GuildMasterName;
    row->nGuildSN = guild.GuildSN;
    row->sGuildName = guild.GuildName;
    row->nFriendCnt = guild.GuildMemberCount;
    row->nHeroIndex = guild.EmblemType;
    row->nPlayerExp = guild.GuildExp;
    return row;
}

RankingDatas GuildRanking(const Account& player, _tagRANKINGVIEW kind) {
    // The chosen member serves both the sorting and the score shown, so the two cannot disagree.
    // Other kinds fall back to the general score.
    auto score = kind == _tagRANKINGVIEW::GUILD_DUNGEON_RANKING ? &GuildData::RaidSeasonScore
                 : kind == _tagRANKINGVIEW::GUILD_PVP_RANKING   ? &GuildData::GuildPVPScore
                                                                : &GuildData::GuildScore;
    auto guilds = AllGuilds(player);
    TolerantSort(guilds, [=](auto& a, auto& b) { return (*a).*score > (*b).*score; });
    RankingDatas ranking;
    for (auto& guild : guilds) {
        RankingData& row = *ranking.Datas.emplace_back(RankingRowOf(*guild));
        // The size after adding the row is its place, counted from 1. Guilds without a score are
        // ranked too.
        row.nNum = row.nRanking = static_cast<int>(ranking.Datas.size());
        row.nScore = (*guild).*score;
        row.nWinCount = guild->GuildPVPWinCount;
        row.nLoseCount = guild->GuildPVPLoseCount;
        row.nDrawCount = guild->GuildPVPDrawCount;
    }
    return ranking;
}

int PlaceInRanking(const Account& player, _tagRANKINGVIEW kind, int guildSN) {
    // The guild must be among AllGuilds, as the row found is used without a check.
    return FirstWith(GuildRanking(player, kind).Datas, &RankingData::nGuildSN, guildSN)->nRanking;
}

ANSWER(CI_GuildRanking, PLAIN) {
    using enum _tagRANKINGVIEW;
    auto kind = static_cast<_tagRANKINGVIEW>(request.Decode4());
    reply << static_cast<int>(kind);
    // For a kind outside this range the client gets its number back and no ranking.
    if (kind >= GUILD_RANKING && kind <= GUILD_PVP_RANKING) reply << GuildRanking(player, kind);
}
