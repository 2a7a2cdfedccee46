#pragma once
#include <string>

enum class _tagRANKINGVIEW { GUILD_RANKING = 7, GUILD_DUNGEON_RANKING = 8, GUILD_PVP_RANKING = 9 };

/// From where a guild is looked at.
namespace GuildOpenType {
inline constexpr int LIST = 1, DUNGEON_RANKING = 6, PROFILE = 7;
}

/// Other guilds, and players for the own one. The lists' replies raise `checkEventGuild`.
namespace NetworkManager {

// These fill `mRecommendGuildData`.
void SendPacket_GuildRecommend();
void SendPacket_FindGuild(const std::string& sGuildName);
void SendPacket_FilterRecommondGuild(int nMinMemberCount, int nGuildLevel,
                                     int nJoinType);  // join type 2: any

void SendPacket_GuildInfo(int nGuildSN, int nOpenType);  // the reply shows it
void SendPacket_GuildRanking(_tagRANKINGVIEW nType);
void SendPacket_GuildRecommendFriend();

}  // namespace NetworkManager
