#pragma once
#include "sandbox/guild/OwnGuild.h"

struct OtherPlayer;

/// The texts with which requests about guilds are refused.
namespace GuildRefusal {
inline constexpr int NO_SUCH_PLAYER = 20086, NO_SUCH_GUILD = 21900, NO_MEMBER = 21901, JUST_LEFT = 21902;
inline constexpr int FULL = 22000, HAS_A_GUILD = 22001, ASKED_ALREADY = 22002, TAKES_NOBODY = 22003;
inline constexpr int NAME_IS_TAKEN = 22004, APPLICANT_IS_GONE = 22005, TOO_MANY_INVITED = 22006;
inline constexpr int TOO_MANY_ASKED = 22009, MEMBER_IS_GONE = 22070, RANK_TOO_LOW = 22092,
                     TOO_MANY_EXPELLED = 22104;
}  // namespace GuildRefusal

/// Who waits for an answer, and since when. The others take ten minutes, and then always say yes.
struct GuildQuestions : Record {
    OrderedMap<int, int> askedGuilds;     // by the player, who has none
    OrderedMap<int, int> invitedPlayers;  // by the player's guild
    bool hasRefusedInvitation = false;
    int guildsFounded = 0;
};

/// The player's guild; refuses a player who has none, or a lower rank in it.
GuildData& NeedGuild(Account& player, _tagGUILDAUTHORITY rank = _tagGUILDAUTHORITY::NORMAL);
/// The same for a request that names the guild.
GuildData& NeedGuild(Account& player, int guildSN, _tagGUILDAUTHORITY rank = _tagGUILDAUTHORITY::NORMAL);

/// Any guild as the player sees it now: the own one from the account. Empty when there is none.
Ptr<GuildData> FindGuild(const Account& player, int guildSN);
std::vector<Ptr<GuildData>> AllGuilds(const Account& player);
GuildDatas AskedGuilds(const Account& player);
GuildDatas InvitingGuilds(const Account& player);
GuildDatas RecommendedGuilds(const Account& player);

bool HasRoom(const GuildData& guild);
/// Neither in a guild nor on the list of the player's.
bool IsFreeToJoin(const GuildData& guild, const OtherPlayer& other);
void PutOnList(GuildData& guild, const OtherPlayer& other, _tagFRIENDSTATUS status);
void TakeOffList(GuildData& guild, int csn);

/// Every way into a guild and out of one ends here.
void EnterGuild(Account& player, const GuildData& guild, _tagGUILDAUTHORITY authority);
void LeaveGuild(Account& player);
