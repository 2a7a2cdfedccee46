/*
 * Holds the rules by which guilds are found, entered, filled and left. The player's own guild is
 * part of the account and is changed in place, while other guilds are looked up by serial.
 * Requests pass NeedGuild for membership and rank, ask HasRoom or IsFreeToJoin, and then change
 * the member list through PutOnList and TakeOffList, which keep GuildMemberCount equal to the
 * accepted entries. The lists of inviting and recommended guilds are not stored but worked out
 * from the questions kept in GuildQuestions.
 */
#include "sandbox/guild/Membership.h"

#include "engine/base/Describe.h"
#include "engine/base/OrderedMap.h"
#include "net/Tuning.h"
#include "sandbox/account/Character.h"
#include "sandbox/arena/Standing.h"
#include "sandbox/guild/war/War.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDonationData.h"
#include "state/guild/GuildLimits.h"
#include "state/social/FriendData.h"

using enum _tagFRIENDSTATUS;

DESCRIBE(GuildQuestions, askedGuilds, invitedPlayers, hasRefusedInvitation, guildsFounded)

GuildData& NeedGuild(Account& player, _tagGUILDAUTHORITY rank) {
    Need(OwnGuild(player).GuildSN > 0, GuildRefusal::NO_MEMBER);
    // Ranks are compared as numbers, so a master also passes where a manager is asked for.
    Need(OwnFriendData(player)->Authority >= rank, GuildRefusal::RANK_TOO_LOW);
    return OwnGuild(player);
}

GuildData& NeedGuild(Account& player, int guildSN, _tagGUILDAUTHORITY rank) {
    // Serial 0 from a player without a guild passes this line, but the call below still refuses
    // it.
    Need(OwnGuild(player).GuildSN == guildSN, GuildRefusal::NO_MEMBER);
    return NeedGuild(player, rank);
}

Ptr<GuildData> FindGuild(const Account& player, int guildSN) {
    const GuildData& own = OwnGuild(player);
    // Serial 0 must not match the empty guild of a player who has none, hence the test for less
    // than 1.
    if (guildSN < 1 || guildSN != own.GuildSN) return OtherGuild(player, guildSN);
    // The arena standing is filled in on a deep copy, so looking at the guild does not change the
    // account. The player's entry must be in the list, which JoinGuild sees to.
    Ptr<GuildData> seen = CopyDeep(own).As<GuildData>();
    const auto& arena = player.Part<ArenaData>();
    Ptr<FriendData> member = seen->dMemberDatas->GetData(Character(player).CSN);
    member->ArenaPoint = arena.nArenaPoint;
    member->MasterGradeRatio = arena.nMasterGradeRatio;
    return seen;
}

std::vector<Ptr<GuildData>> AllGuilds(const Account& player) {
    std::vector<Ptr<GuildData>> guilds;
    for (int guildSN = 1; guildSN <= OTHER_GUILDS; ++guildSN) guilds.push_back(FindGuild(player, guildSN));
    // A joined guild already came up in the loop under its own serial. Just a founded one lies
    // above OTHER_GUILDS and is added at the end, so no guild appears twice.
    if (int own = OwnGuild(player).GuildSN; own > OTHER_GUILDS) guilds.push_back(FindGuild(player, own));
    return guilds;
}

GuildDatas AskedGuilds(const Account& player) {
    GuildDatas asked;
    for (auto& [guildSN, since] : player.Part<GuildQuestions>().askedGuilds)
        asked.SetData(OtherGuild(player, guildSN));
    return asked;
}

GuildDatas InvitingGuilds(const Account& player) {
    constexpr int LOOKS_FOR_MEMBERS = 5;
    GuildDatas inviting;
    if (OwnGuild(player).GuildSN == 0 && !player.Part<GuildQuestions>().hasRefusedInvitation)
        inviting.SetData(OtherGuild(player, LOOKS_FOR_MEMBERS));
    return inviting;
}

GuildDatas RecommendedGuilds(const Account& player) {
    GuildDatas recommended, inviting = InvitingGuilds(player);
    // Full guilds stay in the list; joining them is refused later by HasRoom.
    for (auto& guild : AllGuilds(player))
        if (guild->JoinType != GuildJoinType::CLOSED && !inviting.Datas.Has(guild->GuildSN) &&
            !player.Part<GuildQuestions>().askedGuilds.Has(guild->GuildSN))
            recommended.SetData(guild);
    return recommended;
}

bool HasRoom(const GuildData& guild) {
    // Pending entries take no room, since the count covers accepted members. With a capacity of
    // 30, a guild of 29 has room and one of 30 has none.
    return guild.GuildMemberCount < Tuning("c_guild_default_capacity");
}

bool IsFreeToJoin(const GuildData& guild, const OtherPlayer& other) {
    // A player whose profile names this guild but who was struck off its list counts as free, and
    // so can be invited back.
    return (other.guildSN == 0 || other.guildSN == guild.GuildSN) && !guild.GetGuildMemberData(other.CSN);
}

void PutOnList(GuildData& guild, const OtherPlayer& other, _tagFRIENDSTATUS status) {
    OtherPlayer newcomer = other;
    newcomer.guildSN = 0;  // one who comes back begins without rank and merits
    Ptr<FriendData> entry = newcomer.AsFriend();
    entry->Status = status;
    entry->GuildSN = guild.GuildSN;
    entry->GuildName = guild.GuildName;
    entry->GuildEmblemType = guild.EmblemType;
    guild.dMemberDatas->SetData(entry);
    guild.GuildMemberCount = guild.GetGuildMemberCount(ACCEPTED);
}

void TakeOffList(GuildData& guild, int csn) {
    guild.dMemberDatas->Datas.Remove(csn);
    guild.GuildMemberCount = guild.GetGuildMemberCount(ACCEPTED);
}

void EnterGuild(Account& player, const GuildData& guild, _tagGUILDAUTHORITY authority) {
    JoinGuild(player, guild, authority);
    OwnGuild(player).DailyInitGMTime = 0;  // its day begins with the first visit
    // Questions still open would otherwise be answered later and move the player into another
    // guild.
    player.Part<GuildQuestions>().askedGuilds.Clear();
}

void LeaveGuild(Account& player) {
    // The empty record brings the serial back to 0, which is how the rest of the code knows that
    // there is no guild. War, invitations and donations belonged to the old guild and go with it.
    OwnGuild(player) = GuildData();
    Character(player).GuildSN = 0;
    player.Part<GuildWar>() = GuildWar();
    player.Part<GuildQuestions>().invitedPlayers.Clear();
    player.Part<GuildBuyDonationDatas>().Datas.clear();
}
