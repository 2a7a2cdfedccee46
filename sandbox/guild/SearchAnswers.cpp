// Looking for a guild, and for players to invite.
#include "sandbox/guild/Membership.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/guild/GuildData.h"
#include "state/social/OtherUserData.h"

ANSWER(CI_RecommendGuild, RESULT) {
    reply << RecommendedGuilds(player);
}

// Members and experience are lower bounds: asking for 10 members keeps guilds of 10 and more. Join
// type 99 matches any type. The sifting happens on a list built for this request, so the guilds
// themselves stay untouched.
ANSWER(CI_Filter_RecommendGuild, RESULT) {
    constexpr int ANY_JOIN_TYPE = 99;
    int members = request.Decode4(), exp = request.Decode4(), joinType = request.Decode4();
    GuildDatas guilds = RecommendedGuilds(player);
    for (auto& [guildSN, guild] : guilds.Datas)
        if (guild->GuildMemberCount < members || guild->GuildExp < exp ||
            (joinType != ANY_JOIN_TYPE && joinType != guild->JoinType))
            guilds.DeleteData(guildSN);
    reply << guilds;
}

ANSWER(CI_FindGuild, RESULT) {
    constexpr int NO_GUILD_OF_THAT_NAME = 22007;
    std::string name = request.DecodeStr();
    auto guilds = AllGuilds(player);
    // Case is ignored and the whole name must match. Should two names differ only in case, the
    // first in the order of AllGuilds is returned.
    auto found = std::ranges::find_if(
        guilds, [&](auto& guild) { return strcasecmp(guild->GuildName.c_str(), name.c_str()) == 0; });
    Need(found != guilds.end(), NO_GUILD_OF_THAT_NAME);
    reply << *found;
}

ANSWER(CI_GuildInfo, RESULT) {
    int guildSN = request.Decode4(), openType = request.Decode4();
    reply << openType << Need(FindGuild(player, guildSN), GuildRefusal::NO_SUCH_GUILD);
}

ANSWER(CI_RecommendGuildFriend, RESULT) {
    const GuildData& guild = NeedGuild(player, _tagGUILDAUTHORITY::MANAGER);
    OtherUserDatas proposed;
    // Each player is taken as a copy, since the serial is cleared below and the shared profile
    // must keep its own.
    for (OtherPlayer other : OtherPlayers()) {
        if (!IsFreeToJoin(guild, other)) continue;
        other.guildSN = 0;  // also of whom has left this guild
        proposed.SetData(other.AsCandidate());
    }
    reply << proposed;
}
