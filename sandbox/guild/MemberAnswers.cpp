// Founding, joining, running and leaving a guild.
#include "data/guild/DataGuild_Guild_Emblem.h"
#include "data/guild/DataGuild_Guild_Level.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_Forbiddenid.h"
#include "data/main/DataMain_Forbiddenmsg.h"
#include "engine/base/Utf.h"
#include "framework/values/TextHelpers.h"
#include "net/Tuning.h"
#include "net/wire/InPacket.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/item/Pay.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildLimits.h"
#include "state/guild/GuildRaidData.h"

using enum _tagFRIENDSTATUS;
using enum _tagGUILDAUTHORITY;
using namespace GuildRefusal;

// GuildCoolTime is set when a member leaves through CI_ExileGuild. LeaveGuild itself leaves it
// alone, so a master who dissolves a guild may found or join another at once.
static void NeedNoGuild(Account& player) {
    Need(OwnGuild(player).GuildSN == 0, HAS_A_GUILD);
    Need(Character(player).GuildCoolTime <= Now(), JUST_LEFT);
}

// The length counts UTF-16 units, so a character outside the basic plane, such as an emoji, uses
// up two of them. A forbidden text refuses the request instead of being masked, and an empty one
// passes the length test.
static std::string ReadGuildText(InPacket& request, int longest) {
    std::string text = request.DecodeStr();
    Need(std::cmp_less_equal(Utf16Length(text), longest) &&
         DataMain_Forbiddenmsg::GetForbiddenid(text).empty());
    return text;
}

// The range test relies on OPEN being the lowest join type and CLOSED the highest. The emblem is
// measured against the level that GuildExp gives, so a guild being founded has just the emblems
// that a fresh GuildData may use.
static void ReadJoinTypeAndEmblem(InPacket& request, GuildData& guild) {
    guild.JoinType = request.Decode4();
    guild.EmblemType = request.Decode4();
    Need(guild.JoinType >= GuildJoinType::OPEN && guild.JoinType <= GuildJoinType::CLOSED);
    Need(NeedRow<DataGuild_Guild_Emblem>(guild.EmblemType).emblem_open_lv <=
             DataGuild_Guild_Level::Instance()->GetGuildExpLevel(guild.GuildExp),
         Refusal::NOT_NOW);
}

ANSWER(CI_CreateGuild, RESULT) {
    constexpr int FIRST_WAR_SCORE = 1000;
    GuildData guild;
    guild.GuildName = ReadGuildText(request, LONGEST_GUILD_NAME);
    guild.Message = ReadGuildText(request, LONGEST_GUILD_MESSAGE);
    guild.Language = request.Decode4();
    ReadJoinTypeAndEmblem(request, guild);
    // The notice is optional here: with no bytes left it keeps its default. CI_ChangeGuildInfo, in
    // contrast, reads one in any case.
    if (request.BytesAvalable() > 0) guild.sGuildNotice = ReadGuildText(request, LONGEST_GUILD_NOTICE);

    NeedNoGuild(player);
    Need(UtilFunction::isRegexMatchName(guild.GuildName) &&
         DataMain_Forbiddenid::GetForbiddenid(guild.GuildName).empty());
    // Names must differ exactly, including upper and lower case, though CI_FindGuild ignores case
    // when it searches.
    for (auto& other : AllGuilds(player)) Need(other->GuildName != guild.GuildName, NAME_IS_TAKEN);
    // Payment follows the checks, so a bad name or a guild already joined is refused before any
    // silver is taken.
    Pay(player, _tagITEMID::SILVER, Tuning("c_guild_create_cost"));

    // Serials up to OTHER_GUILDS belong to the other guilds, and AllGuilds relies on that split.
    // The first guild founded gets OTHER_GUILDS + 1, the second OTHER_GUILDS + 2, because the
    // counter outlives the guild.
    guild.GuildSN = OTHER_GUILDS + ++player.Part<GuildQuestions>().guildsFounded;
    guild.GuildMasterCSN = Character(player).CSN;
    guild.GuildMasterName = Character(player).Name;
    guild.GuildPVPScore = FIRST_WAR_SCORE;
    // EnterGuild copies the guild into the account, so its serial, master and score have to be
    // filled in before this call.
    EnterGuild(player, guild, MASTER);
    reply << OwnGuild(player);
}

ANSWER(CI_ChangeGuildInfo, RESULT) {
    GuildData& guild = NeedGuild(player, request.Decode4(), MANAGER);
    guild.Message = ReadGuildText(request, LONGEST_GUILD_MESSAGE);
    ReadJoinTypeAndEmblem(request, guild);
    guild.sGuildNotice = ReadGuildText(request, LONGEST_GUILD_NOTICE);
    reply << guild;
}

// Unlike a member who leaves, the master gets no waiting time here.
ANSWER(CI_GuildBreak, RESULT) {
    NeedGuild(player, request.Decode4(), MASTER);
    LeaveGuild(player);
}

// An open guild takes the player at once. One that is neither open nor closed gets a question,
// which HearFromAskedGuilds settles on a later visit.
ANSWER(CI_JoinGuild, RESULT) {
    auto guild = Need(OtherGuild(player, request.Decode4()), NO_SUCH_GUILD);
    NeedNoGuild(player);
    Need(guild->JoinType != GuildJoinType::CLOSED, TAKES_NOBODY);
    Need(HasRoom(*guild), FULL);
    if (guild->JoinType == GuildJoinType::OPEN) {
        EnterGuild(player, *guild, NORMAL);
        reply << static_cast<int>(ACCEPTED) << OwnGuild(player);
        return;
    }
    auto& asked = player.Part<GuildQuestions>().askedGuilds;
    Need(asked.Count() < Tuning("c_user_send_invitation_limit"), TOO_MANY_ASKED);
    // The invitation is tested first, so a guild that already invites the player is not also
    // entered among the asked ones. The stored time is the start of the wait that IsAnswerDue
    // measures.
    Need(!InvitingGuilds(player).Datas.Has(guild->GuildSN) && asked.Add(guild->GuildSN, Now()),
         ASKED_ALREADY);
    reply << static_cast<int>(INVITED) << guild;
}

ANSWER(CI_AcceptInviteGuild, RESULT) {
    int guildSN = request.Decode4();
    NeedNoGuild(player);
    // The invitation is worked out anew instead of being taken from the request, so a serial that
    // does not invite this player is refused.
    auto guild = Need(InvitingGuilds(player).GetData(guildSN), NO_SUCH_GUILD);
    Need(HasRoom(*guild), FULL);
    EnterGuild(player, *guild, NORMAL);
    reply << OwnGuild(player);
}

ANSWER(CI_AcceptJoinGuild, RESULT) {
    int guildSN = request.Decode4(), csn = request.Decode4();
    GuildData& guild = NeedGuild(player, guildSN, MANAGER);
    auto applicant = guild.GetGuildMemberData(csn);
    if (!applicant) Refuse(APPLICANT_IS_GONE, {csn});
    // INVITED marks someone who applied to the guild, as LetOneApply enters them, while WAIT marks
    // someone the guild has invited. Just the former can be accepted here.
    Need(applicant->Status == INVITED, HAS_A_GUILD);
    Need(HasRoom(guild), FULL);
    // The new entry takes the place of the application under the same CSN, and PutOnList then
    // recounts the members.
    PutOnList(guild, *Need(FindOtherPlayer(csn)), ACCEPTED);
    reply << csn << guild;
}

ANSWER(CI_InviteGuild, RESULT) {
    int csn = request.Decode4();
    std::string name = request.DecodeStr();
    GuildData& guild = NeedGuild(player, MANAGER);
    // A positive CSN decides alone; the name is used when the CSN is 0 or less.
    auto other = std::ranges::find_if(OtherPlayers(),
                                      [&](auto& one) { return csn > 0 ? one.CSN == csn : one.name == name; });
    // The player is not among the others, so one's own name finds nobody and gets the more fitting
    // refusal.
    Need(other != OtherPlayers().end(), name == Character(player).Name ? HAS_A_GUILD : NO_SUCH_PLAYER);
    auto listed = guild.GetGuildMemberData(other->CSN);
    // WAIT and INVITED entries stop here. An accepted member is let through so that IsFreeToJoin
    // refuses with HAS_A_GUILD instead.
    Need(!listed || listed->Status == ACCEPTED, ASKED_ALREADY);
    Need(IsFreeToJoin(guild, *other), HAS_A_GUILD);
    Need(HasRoom(guild), FULL);
    Need(guild.GetGuildMemberCount(WAIT) < Tuning("c_guild_send_invitation_limit"), TOO_MANY_INVITED);
    PutOnList(guild, *other, WAIT);
    // The list entry and this time belong together: HearFromInvitedPlayers needs both to turn the
    // invitation into a member.
    player.Part<GuildQuestions>().invitedPlayers.Set(other->CSN, Now());
    reply << guild.GetGuildMemberData(other->CSN);
}

// Withdraws the player's own question if there is one, and otherwise turns down an invitation. The
// flag is shared by all invitations, so afterwards InvitingGuilds returns nothing.
static void ForgetGuild(Account& player, int guildSN) {
    GuildQuestions& questions = player.Part<GuildQuestions>();
    if (questions.askedGuilds.Remove(guildSN)) return;
    Need(InvitingGuilds(player).GetData(guildSN), NO_SUCH_GUILD);
    questions.hasRefusedInvitation = true;
}

static void StrikeOff(Account& player, GuildData& guild, int csn) {
    auto other = Need(guild.GetGuildMemberData(csn), MEMBER_IS_GONE);
    // The rank must be strictly lower, so managers cannot remove each other or the master.
    Need(other->Authority < OwnFriendData(player)->Authority, RANK_TOO_LOW);
    // Applicants and invited players are struck off without counting. With a limit of 5, counts 0
    // to 4 pass and the sixth expulsion is refused, until BeginGuildDay sets the count back to 0.
    if (other->Status == ACCEPTED)
        Need(guild.GuildDeportCount++ < Tuning("c_guild_manager_kickout_limit"), TOO_MANY_EXPELLED);
    TakeOffList(guild, csn);
}

// One request serves four purposes: expelling a member or dropping an entry, leaving the guild,
// withdrawing a question and refusing an invitation. Whose CSN it names, and whether the player
// has a guild, decides between them.
ANSWER(CI_ExileGuild, RESULT) {
    int guildSN = request.Decode4(), csn = request.Decode4();
    bool isOwn = csn == Character(player).CSN;
    reply << csn << guildSN;
    if (isOwn && OwnGuild(player).GuildSN == 0) return ForgetGuild(player, guildSN);

    GuildData& guild = NeedGuild(player, guildSN);
    if (!isOwn) {
        StrikeOff(player, guild, csn);
        reply << guild;
        return;
    }
    Need(guild.GuildMasterCSN != csn, RANK_TOO_LOW);  // a master hands the guild on, or dissolves it
    LeaveGuild(player);
    Character(player).GuildCoolTime = Now() + Tuning("c_guild_rejoin_cooltime");
    reply << Character(player).GuildCoolTime << *LoginState(player).dMyGuildRaidDeckUseDatas;
}

ANSWER(CI_GuildJoinAllCancel, RESULT) {
    int guildSN = request.Decode4();
    auto status = static_cast<_tagFRIENDSTATUS>(request.Decode4());
    GuildData& guild = NeedGuild(player, guildSN, MANAGER);
    // Without this test a request naming ACCEPTED would strike off the members themselves.
    Need(status == WAIT || status == INVITED);
    for (auto& [csn, other] : guild.dMemberDatas->Datas)
        if (other->Status == status) TakeOffList(guild, csn);
    reply << guild.dMemberDatas;
}

ANSWER(CI_GuildAuthority, RESULT) {
    int guildSN = request.Decode4();
    auto rank = static_cast<_tagGUILDAUTHORITY>(request.Decode4());
    int csn = request.Decode4();
    GuildData& guild = NeedGuild(player, guildSN, MASTER);
    // The master cannot change their own rank, which would leave the guild without a master. The
    // way to step down is to make another member MASTER.
    Need(rank >= NORMAL && rank <= MASTER && csn != guild.GuildMasterCSN);
    auto member = guild.GetGuildMemberData(csn);
    Need(member && member->Status == ACCEPTED, MEMBER_IS_GONE);
    member->Authority = rank;
    if (rank == MASTER) {
        // The old master is found through GuildMasterCSN, so the demotion has to come before that
        // field is overwritten.
        guild.GetGuildMemberData(guild.GuildMasterCSN)->Authority = NORMAL;
        guild.GuildMasterCSN = csn;
        guild.GuildMasterName = member->Name;
    }
    reply << csn << guild;
}
