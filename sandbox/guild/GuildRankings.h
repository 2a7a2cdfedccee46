#pragma once
#include "net/requests/guild/GuildSearchRequests.h"
#include "state/social/RankingData.h"

class Account;
struct GuildData;

Ptr<RankingData> RankingRowOf(const GuildData& guild);  // without rank and score

/// All guilds, the best first: by merit, by their dungeon's score, or by that of their wars.
RankingDatas GuildRanking(const Account& player, _tagRANKINGVIEW kind);
int PlaceInRanking(const Account& player, _tagRANKINGVIEW kind, int guildSN);  // from 1
