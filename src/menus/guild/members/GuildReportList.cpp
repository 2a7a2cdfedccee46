/*
 * Builds the rows of a people list for the mode its scene sets, and answers the presses on their
 * cells. MakeItemList picks and orders players from the guild data, wraps each in a row, adds the
 * guild's open type and a handler, and hands the rows to the card list. A press returns through
 * that handler to OnClickBtn, which sends a request or, for a removal, asks first. Only the
 * invitation mode puts headings and remarks between the players.
 */
#include "menus/guild/members/GuildReportList.h"

#include "data/ResManagerMessage.h"
#include "engine/base/TolerantSort.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/members/SlotGuildReportCard.h"
#include "menus/shared/CardList.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "net/requests/social/FriendRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "state/social/FriendData.h"
#include "state/social/OtherUserData.h"
#include "state/social/SocialStore.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

ENUM_NAMES(eGuildReportList, GuildMemberList, GuildDungeonRank, GuildRank, GuildReceive, GuildFind, GuildWait,
           NoticeDesc, GuildAuthority, GuildInfo);
COMPONENT(GuildReportList, Component) FIELDS(itemListType);

namespace {

using PeopleRows = std::vector<Ptr<GuildReportRow>>;

void AddPeople(PeopleRows& rows, const std::vector<Ptr<FriendData>>& people, eGuildReportList mode) {
    for (auto& player : people) {
        GuildReportRow& row = *rows.emplace_back(New<GuildReportRow>());
        row.friendData = player;
        // The mode is kept per row because the invitation list mixes two: invited players are
        // drawn as GuildWait and proposed ones as GuildFind, each with its own buttons.
        row.slotListType = mode;
    }
}

// Adds a heading, then the players, or a single remark if there are none: two players make 3 rows,
// an empty section makes 2. Heading and remark carry no player, and by that the card tells a
// notice from a person.
void AddSection(PeopleRows& rows, const std::string& heading, int nobody,
                const std::vector<Ptr<FriendData>>& people, eGuildReportList mode) {
    GuildReportRow& head = *rows.emplace_back(New<GuildReportRow>());
    head.strNotice1 = heading;
    head.isButtonRefresh = mode == eGuildReportList::GuildFind;
    if (people.empty()) rows.emplace_back(New<GuildReportRow>())->strNotice2 = GetMsg(nobody);
    AddPeople(rows, people, mode);
}

std::vector<Ptr<FriendData>> PlayersToInvite() {
    constexpr auto STRANGER = static_cast<_tagFRIENDSTATUS>(3);
    std::vector<Ptr<FriendData>> players;
    for (auto& [csn, other] : UserData::dRecommendGuildFriends->Datas) {
        // Leaves out players who are in a guild and those who already have an entry in the
        // player's own, so that someone already invited is not proposed as well.
        if (other->GuildSN != 0 || UserData::sGuildData->GetGuildMemberData(other->CSN)) continue;
        // The cells draw FriendData, so what they show and what an invitation needs is copied
        // over. FindBaseData comes last, when the copied fields are in place.
        FriendData& player = *players.emplace_back(New<FriendData>());
        player.FriendCSN = other->CSN;
        player.Status = STRANGER;
        player.Name = other->Name;
        player.PlayerExp = other->PlayerExp;
        player.DefenderHeroID = other->DefenderHeroID;
        player.LoginDate = other->LoginDate;
        player.ArenaPoint = other->ArenaPoint;
        player.GuildCoolTime = other->GuildCoolTime;
        player.FindBaseData();
    }
    return players;
}

// A mode without a branch here, such as GuildRank or GuildDungeonRank, gives no rows.
PeopleRows PeopleRowsOf(const GuildData& guild, eGuildReportList mode) {
    using enum eGuildReportList;
    constexpr int INVITED = 22056, NONE_INVITED = 22071, PROPOSED = 22059, NONE_PROPOSED = 22072;
    PeopleRows rows;
    if (mode == GuildMemberList) AddPeople(rows, MembersByContribution(guild), mode);
    if (mode == GuildReceive) AddPeople(rows, MembersOf(guild, _tagFRIENDSTATUS::INVITED), mode);
    if (mode == GuildAuthority || mode == GuildInfo) {
        auto members = MembersOf(guild);
        TolerantSort(members, [](auto& a, auto& b) { return a->Authority > b->Authority; });
        AddPeople(rows, members, mode);
    }
    if (mode == GuildFind) {
        // Both groups are gathered first because each heading states its own count: 2 invited
        // under a limit of 10 passes 2 and 10 to the message.
        auto invited = MembersOf(guild, _tagFRIENDSTATUS::WAIT), proposed = PlayersToInvite();
        AddSection(
            rows,
            GetMsg(INVITED, {static_cast<int>(invited.size()), Tuning("c_guild_send_invitation_limit")}),
            NONE_INVITED, invited, GuildWait);
        AddSection(rows, GetMsg(PROPOSED, {static_cast<int>(proposed.size())}), NONE_PROPOSED, proposed,
                   GuildFind);
    }
    return rows;
}

void InviteToGuild(const FriendData& player) {
    constexpr int HAS_JUST_LEFT = 21903, TOO_MANY_INVITED = 22006, FULL = 22000;
    const GuildData& guild = *UserData::sGuildData;
    // A GuildCoolTime of 0 means no wait, whatever remainder is computed from it. While time is
    // left, the player is told how much and nothing is sent.
    if (int wait = GetRemainTime(player.GuildCoolTime); player.GuildCoolTime > 0 && wait > 0)
        return Tell(GetMsg(HAS_JUST_LEFT) + "\n" +
                    GetMsg("Guild_OtherMustWait", {GetRemainTimeNumberStr(wait)}));
    // Reaching the limit is enough to refuse: with a limit of 10, an invitation still goes out at
    // 9 open ones and is stopped at 10. Accepted members are measured separately against the
    // guild's capacity.
    if (guild.GetGuildMemberCount(_tagFRIENDSTATUS::WAIT) >= Tuning("c_guild_send_invitation_limit"))
        return Tell(GetMsg(TOO_MANY_INVITED));
    if (guild.GetGuildMemberCount(_tagFRIENDSTATUS::ACCEPTED) >= GuildCapacity()) return Tell(GetMsg(FULL));
    NetworkManager::SendPacket_InviteGuild(player.FriendCSN, player.Name);
}

}  // namespace

void GuildReportList::OnStart() {
    // Recommendations are fetched on start only for the invitation list and only while none are
    // stored; after that, the refresh button asks for new ones.
    if (itemListType == eFriendList::GuildFind && UserData::dRecommendGuildFriends->Datas.Count() == 0)
        NetworkManager::SendPacket_GuildRecommendFriend();
}

int GuildReportList::MakeItemList(const Ptr<GuildData>& guildData) {
    const GuildData& guild = guildData ? *guildData : *UserData::sGuildData;
    PeopleRows rows = PeopleRowsOf(guild, itemListType);
    for (auto& row : rows) {
        row->infoOpenType = guild.InfoOpenType;
        // The pressed row comes back as an argument, so the handler needs to capture only the list
        // and is the same for each row.
        row->slotClickHandler = Safe([this](const GuildReportRow& pressed, GuildReportRow::Click button) {
            OnClickBtn(pressed, button);
        });
    }
    GetObject().FindIn<CardList>()->Show<SlotGuildReportCard>(rows, &SlotGuildReportCard::SetCardData);
    return static_cast<int>(rows.size());
}

void GuildReportList::OnClickBtn(const GuildReportRow& row, GuildReportRow::Click button) {
    using enum GuildReportRow::Click;
    if (SSSceneManager::CheckSceneWaitKey()) return;
    // Empty for a notice, so the refresh case must not read it; the other cases count on a press
    // from a player's row.
    const Ptr<FriendData>& player = row.friendData;
    switch (button) {
        case SlotCard:
        case info:
            return NetworkManager::SendPacket_OtherUserDetailInfo(player->FriendCSN, player->Name);
        case Accept:
            return NetworkManager::SendPacket_AcceptJoinGuild(player->GuildSN, player->FriendCSN);
        case Delete:
            return AskToRemove(player);
        case InviteGuild:
            return InviteToGuild(*player);
        case NoticeRefresh:
            return NetworkManager::SendPacket_GuildRecommendFriend();
    }
}

void GuildReportList::AskToRemove(const Ptr<FriendData>& player) {
    constexpr int REALLY_LEAVE = 22091, REALLY_STRIKE_OFF = 22093, REALLY_EXPEL = 22083,
                  TOO_MANY_EXPELLED = 22104;
    // One's own entry means leaving, an accepted member means expelling, and any other status,
    // such as an applicant or an invited player, means striking off. All three lead to the same
    // request.
    int question = player->FriendCSN == UserData::sCharacterData->CSN ? REALLY_LEAVE
                   : player->Status == _tagFRIENDSTATUS::ACCEPTED     ? REALLY_EXPEL
                                                                      : REALLY_STRIKE_OFF;
    // The limit concerns expulsions alone; leaving, refusing an applicant or withdrawing an
    // invitation stays possible once it is reached.
    if (question == REALLY_EXPEL &&
        UserData::sGuildData->GuildDeportCount >= Tuning("c_guild_manager_kickout_limit"))
        return Tell(GetMsg(TOO_MANY_EXPELLED));
    // The answer comes later, so the pointer is captured by value and keeps this player alive even
    // if the list is rebuilt meanwhile.
    Ask(this, GetMsg(question, {EscapeMarks(player->Name)}),
        [player] { NetworkManager::SendPacket_ExileGuild(player->GuildSN, player->FriendCSN); });
}
