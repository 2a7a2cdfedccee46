// The player looks in at the guild. Only then does it catch up with the time, so that the client always hears
// of what has changed.
#include "data/guild/DataGuild_Guild_Attendance.h"
#include "data/item/ItemID.h"
#include "data/stage/DataStage_AreaBase.h"
#include "framework/time/ServerTime.h"
#include "net/Tuning.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "net/wire/OutPacket.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/guild/Donations.h"
#include "sandbox/guild/GuildDungeon.h"
#include "sandbox/guild/GuildRaid.h"
#include "sandbox/guild/GuildRankings.h"
#include "sandbox/guild/Membership.h"
#include "sandbox/guild/OwnGuild.h"
#include "sandbox/guild/war/War.h"
#include "sandbox/item/Grant.h"
#include "sandbox/player/Chance.h"
#include "sandbox/player/ClockCheck.h"
#include "sandbox/player/Moments.h"
#include "sandbox/quest/Quests.h"
#include "sandbox/server/Answer.h"
#include "sandbox/server/Refuse.h"
#include "sandbox/stage/Progress.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/Defaults.h"
#include "state/account/AccountStore.h"
#include "state/account/IndicatorData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildDungeonData.h"
#include "state/guild/GuildLimits.h"
#include "state/guild/GuildPVPGuildData.h"
#include "state/guild/GuildRaidData.h"
#include "state/item/InventoryData.h"
#include "state/social/FriendData.h"
#include "state/social/RankingData.h"

using enum _tagFRIENDSTATUS;

// The bound is inclusive: a question asked at 1000 is answered from 1600 on.
static bool IsAnswerDue(int askedAt) {
    constexpr int SECONDS_TO_ANSWER = 10 * 60;
    return Now() >= askedAt + SECONDS_TO_ANSWER;
}

static void HearFromAskedGuilds(Account& player) {
    // The first guild whose answer is due wins. The loop has to end there, because EnterGuild
    // clears the very map it walks through.
    for (auto& [guildSN, since] : player.Part<GuildQuestions>().askedGuilds)
        if (IsAnswerDue(since))
            return EnterGuild(player, *OtherGuild(player, guildSN), _tagGUILDAUTHORITY::NORMAL);
}

// Turns invitations whose time is up into members.
static void HearFromInvitedPlayers(Account& player) {
    GuildData& guild = OwnGuild(player);
    auto& invited = player.Part<GuildQuestions>().invitedPlayers;
    for (auto& [csn, since] : invited) {
        // In a full guild the invitation is kept, and is tried again on a later visit when there
        // may be room.
        if (!IsAnswerDue(since) || !HasRoom(guild)) continue;
        // The entry may have been struck off or cancelled in the meantime. Then nobody joins, and
        // just the question is dropped.
        if (auto entry = guild.GetGuildMemberData(csn); entry && entry->Status == WAIT)
            PutOnList(guild, *FindOtherPlayer(csn), ACCEPTED);
        invited.Remove(csn);
    }
}

// Adds one player at most per call, the first in the list who is free. An open guild gets a member
// at once, another an applicant who waits for CI_AcceptJoinGuild.
static void LetOneApply(GuildData& guild) {
    if (guild.JoinType == GuildJoinType::CLOSED || !HasRoom(guild)) return;
    for (const OtherPlayer& other : OtherPlayers())
        if (other.guildSN == 0 && IsFreeToJoin(guild, other))
            return PutOnList(guild, other, guild.JoinType == GuildJoinType::OPEN ? ACCEPTED : INVITED);
}

/// Null when so few or so many earn nothing.
static const DataGuild_Guild_Attendance::Row* AttendanceRewardOf(const GuildData& guild) {
    // Both bounds are inclusive, and the first row that fits is taken.
    for (auto& row : DataGuild_Guild_Attendance::Instance()->GetResEnumerator())
        if (guild.PrevAttendantCount >= row.excelData.attendance_user_min &&
            guild.PrevAttendantCount <= row.excelData.attendance_user_max)
            return &row.excelData;
    return nullptr;
}

/// Most of the others look in, and some of these give something.
static void BeginGuildDay(Account& player) {
    constexpr int PERCENT_WHO_COME = 75, PERCENT_WHO_GIVE = 70;
    GuildData& guild = OwnGuild(player);
    // DailyInitGMTime still holds the end of the day begun last, so this has to be read before it
    // is renewed below. Less than a day past it, the stored attendance is that of yesterday.
    bool followsTheLast = Now() < guild.DailyInitGMTime + A_DAY;
    // After a longer absence, or just after joining, yesterday's attendance is estimated: 20
    // members give 15, a lone founder 0.
    guild.PrevAttendantCount =
        followsTheLast ? guild.NowAttendantCount : guild.GuildMemberCount * PERCENT_WHO_COME / 100;
    guild.DailyInitGMTime = UtilFunction::GetDailyInitTime();
    // The day's limit on expulsions starts afresh here as well.
    guild.NowAttendantCount = guild.GuildDeportCount = 0;

    // The dice start from the guild's serial and take in the day's midnight before each member, so
    // the draws vary from guild to guild and from day to day.
    Chance dice(guild.GuildSN);
    int midnight = guild.DailyInitGMTime - A_DAY;
    for (auto& [csn, member] : guild.dMemberDatas->Datas) {
        // This is cleared for the player too, before the skip below, and so lets Attend pay out
        // again.
        member->GuildAttendanceTime = 0;
        if (csn == Character(player).CSN || member->Status != ACCEPTED) continue;
        dice.state += midnight;
        if (!dice.Percent(PERCENT_WHO_COME)) continue;
        // The visit falls between midnight and now, so no member appears to come in the future.
        member->LoginDate = member->GuildAttendanceTime = dice.Between(midnight, Now());
        ++guild.NowAttendantCount;
        if (dice.Percent(PERCENT_WHO_GIVE)) LetMemberDonate(player, *member, member->LoginDate, dice);
    }
}

/// The others' officers always have one open: in the list of rifts, the guild's ends with the hour.
static void LetOfficersOpenRift(Account& player) {
    int opensRifts = NeedRow<DataStage_AreaBase>(_tagDEFAULT::RIFT_DUNGEON_ROOT_INDEX).prev_stage;
    // Rounds up to the next full hour: at 7300 seconds the rift ends at 10800, and so it does at
    // exactly 7200. An officer's guild is left out, as such a player can open one.
    if (!OwnFriendData(player)->IsOfficer() && IsCleared(player, opensRifts))
        OwnGuild(player).GuildRiftRunoutTime = (Now() / AN_HOUR + 1) * AN_HOUR;
}

// The first steps run on each call, the start of a day once a day. The player's entry is renewed
// first, so what follows works with the current name, level and heroes.
static void CatchUpWithGuild(Account& player) {
    GuildData& guild = OwnGuild(player);
    guild.dMemberDatas->SetData(OwnFriendData(player));
    if (guild.GuildMasterCSN == Character(player).CSN) guild.GuildMasterName = Character(player).Name;
    HearFromInvitedPlayers(player);
    CatchUpWithGuildDungeon(player);
    LetOfficersOpenRift(player);
    // DailyInitGMTime is the moment the next day begins. It is 0 after EnterGuild, so a new
    // member's first visit starts a day at once.
    if (Now() < guild.DailyInitGMTime) return;
    BeginGuildDay(player);
    // Coming after BeginGuildDay, a newcomer is not among those whose visit was just diced for.
    LetOneApply(guild);
}

/// The player's reward for the first visit of a day; after that an empty record.
static Ptr<InventoryData> Attend(Account& player) {
    GuildData& guild = OwnGuild(player);
    // This is the stored entry and not a copy, so the time set below lasts. CatchUpWithGuild must
    // have run before, as it puts the player on the list and clears the time of the day before.
    auto own = guild.GetGuildMemberData(Character(player).CSN);
    if (own->GuildAttendanceTime > 0) return New<InventoryData>();
    own->GuildAttendanceTime = Now();
    ++guild.NowAttendantCount;
    // The reward depends on yesterday's attendance, so the visit counted above does not change it.
    // Without a fitting row the visit still counts, but nothing is granted and the quest does not
    // advance.
    auto* reward = AttendanceRewardOf(guild);
    if (!reward) return New<InventoryData>();
    // These two items are granted without being returned; the personal one below is what the reply
    // shows as the reward.
    Grant(player, {{reward->guild_reward_item_1, reward->guild_reward_count_1},
                   {reward->guild_reward_item_2, reward->guild_reward_count_2}});
    Count(player, _tagQUESTCATEGORY::GUILD_ATTENDANCE_TOTAL);
    return Grant(player, reward->private_reward_item_1, reward->private_reward_count_1).Item();
}

static void TellOfOwnGuild(Account& player, OutPacket& reply) {
    constexpr int NOBODY_WAS_MADE_MASTER = 0;
    // Catching up and attending come before anything is written, so that the guild, its raid and
    // its war go out as they stand after this visit. LoginState is likewise built after them.
    CatchUpWithGuild(player);
    CatchUpWithWar(player);
    CatchUpWithGuildRaid(player);
    Ptr<InventoryData> reward = Attend(player);
    LoginState state(player);
    reply << *state.dMyGuildRaidDeckUseDatas << *state.dMyGuildRaidEnterUserDatas << *state.dMyGuildRaidDatas
          << OwnGuildRaidRank(player);
    reply << OwnGuild(player) << reward << *state.mMyGuildDungeonDatas;
    reply << *state.sMyGuildPVPGuildData << player.Part<GuildWar>().enemy << *state.sMyGuildPVPMatchData
          << NOBODY_WAS_MADE_MASTER;
}

ANSWER(CI_MyGuildInfo, RESULT) {
    using enum _tagRANKINGVIEW;
    // An asked guild may take the player in at this point, so this must come before the serial is
    // written and the branch is chosen.
    HearFromAskedGuilds(player);
    reply << OwnGuild(player).GuildSN << Character(player).GuildCoolTime;
    if (OwnGuild(player).GuildSN > 0) return TellOfOwnGuild(player, reply);
    reply << RecommendedGuilds(player) << AskedGuilds(player) << InvitingGuilds(player);
    for (auto kind : {GUILD_RANKING, GUILD_DUNGEON_RANKING, GUILD_PVP_RANKING})
        reply << GuildRanking(player, kind);
}

// Catches up like CI_MyGuildInfo but does not attend, so it gives no reward. The tab goes back to
// the client even with the refusal.
ANSWER(CI_GuildUpdateData, RESULT) {
    int tab = request.Decode4();
    if (OwnGuild(player).GuildSN == 0) Refuse(GuildRefusal::NO_MEMBER, {tab});
    CatchUpWithGuild(player);
    reply << tab << Character(player).GuildCoolTime << OwnGuild(player);
}

AT_LOGIN(GuildVisits) {
    Ptr<FriendData> own = OwnFriendData(player);
    IndicatorData& waiting = *login.sIndicatorData;
    waiting.nGuildAttendanceTime = own->GuildAttendanceTime;
    // Applications are shown to those who may answer them; other members keep the default.
    if (own->IsOfficer()) waiting.nGuildRequestJoinCount = OwnGuild(player).GetGuildMemberCount(INVITED);
    if (IsCleared(player, Tuning("c_button_lobby_guild_open")))
        waiting.nGuildInvateCount = InvitingGuilds(player).Datas.Count();
}

// Times from before the change could lie far ahead of the new clock. The guild's day would then
// not begin, and questions would go unanswered, until the clock had caught up with them.
ON(CLOCK_SET_BACK, GuildVisits) {
    NoLater(OwnGuild(player).DailyInitGMTime, UtilFunction::GetDailyInitTime());
    NoLaterForNow(player, "guild's rift", OwnGuild(player).GuildRiftRunoutTime, Now() + AN_HOUR);
    auto& questions = player.Part<GuildQuestions>();
    for (auto* asked : {&questions.askedGuilds, &questions.invitedPlayers})
        for (auto& [serial, since] : *asked) NoLater(since);
}

ON(ADVANCED_SAMPLE, GuildVisits) {
    constexpr int MERIT = 640, RIFT_PRODUCT = 50601;
    GuildData& guild = OwnGuild(player);
    // Zero makes BeginGuildDay estimate yesterday's attendance instead of taking over an empty
    // count.
    guild.DailyInitGMTime = 0;
    BeginGuildDay(player);
    Grant(player, _tagITEMID::GUILDEXP, MERIT);
    // One call adds one player, so two calls are made.
    LetOneApply(guild);
    LetOneApply(guild);
    // The last player is chosen because LetOneApply searches from the front. Entry and question
    // are both set, as in CI_InviteGuild, or the invitation would come to nothing.
    PutOnList(guild, OtherPlayers().back(), WAIT);
    player.Part<GuildQuestions>().invitedPlayers.Set(OtherPlayers().back().CSN, Now());
    auto boughtLongAgo = New<ShopBuyData>();
    boughtLongAgo->nShopID = RIFT_PRODUCT;
    boughtLongAgo->nResetTime = NextResetOfProduct(NeedRow<DataItem_shop>(RIFT_PRODUCT)).value_or(0);
    guild.dShopBuyDatas->Datas.Set(RIFT_PRODUCT, boughtLongAgo);
}
