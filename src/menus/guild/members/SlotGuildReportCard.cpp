/*
 * Draws one row of a guild list, either as a player with face, texts and buttons or as a line of
 * notice, and reports presses to the list that made the row. SetCardData only stores the row and
 * marks the card; Draw then works out from the row's mode, the player shown and the viewer's rank
 * what is visible. Most presses run through Report to the row's handler, while giving ranks and
 * dissolving the guild are asked and sent from here.
 */
#include "menus/guild/members/SlotGuildReportCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/time/ServerTime.h"
#include "framework/values/TextHelpers.h"
#include "menus/guild/GuildRules.h"
#include "net/NetworkManager.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/social/FriendData.h"
#include "ui/popups/Ask.h"
#include "util/arena/ArenaChecks.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotGuildReportCard, Card)
FIELDS(slotPanel, slotNotice, m_Own, noticeText1, noticeText2, heroIcon, guildAuthority, guildCheckImage,
       heroName, heroLv, guildDesc, lastTime, arenaPoint, arenaRank, JoinArenaPoint, m_removeMark)
FIELDS(arenaPanel, JoinarenaPanel, guildCheckPanel, buttonInfo, noticeRefresh, buttonAccept, buttonDelete,
       buttonInviteGuild, buttonGuildBreak, buttonGuildAuthority0, buttonGuildAuthority1,
       buttonGuildAuthority2)
HANDLERS(OnClickSlotCard, OnClickInfo, OnClickAccept, OnClickDelete, OnClickInviteGuild, OnClickNoticeRefresh,
         OnClickAuthority, OnClickGuildBreak);

static bool IsThePlayer(const FriendData& member) {
    return member.FriendCSN == UserData::sCharacterData->CSN;
}

/// To leave, or to expel.
static bool MayRemove(const FriendData& member) {
    // The master may remove anyone else but cannot leave this way. A manager gets the button on
    // their own row and on those of plain members, not on another officer's; a plain member gets
    // it on their own row only.
    if (IsGuildMaster()) return !IsThePlayer(member);
    return IsThePlayer(member) || (HasGuildRank() && !member.IsOfficer());
}

static std::string DescriptionOf(const FriendData& member, eGuildReportList mode) {
    constexpr int CONTRIBUTION = 22096, MASTER = 20340, MANAGER = 22025, MEMBER = 22026;
    if (mode == eGuildReportList::GuildMemberList)
        return GetMsg(CONTRIBUTION, {GetNumberComma(member.ContributionScore)});
    if (mode != eGuildReportList::GuildAuthority && mode != eGuildReportList::GuildInfo) return {};
    // The master is tested first, so IsOfficer only has to tell a manager from a member.
    return GetMsg(member.Authority == _tagGUILDAUTHORITY::MASTER ? MASTER
                  : member.IsOfficer()                           ? MANAGER
                                                                 : MEMBER);
}

void SlotGuildReportCard::SetCardData(const Ptr<SlotShowData>& data) {
    slotShowData = data;
    MarkDue();
}

void SlotGuildReportCard::Draw() {
    Ptr<FriendData> player = slotShowData ? slotShowData->friendData : nullptr;
    // Exactly one panel shows when there is a row: the player's if it has one, else the notice.
    // Without a row both are hidden and nothing further is read.
    SetUI_ActiveSelf(slotPanel, static_cast<bool>(player));
    SetUI_ActiveSelf(slotNotice, slotShowData && !player);
    if (!slotShowData) return;
    if (!player) return DrawNotice();
    DrawPlayer(*player);
    DrawArena(*player);
    DrawButtons(*player);
}

void SlotGuildReportCard::DrawNotice() {
    // A heading wins: strNotice2 is seen only when strNotice1 is empty, and the refresh button
    // needs a heading beside it.
    bool isHeading = !slotShowData->strNotice1.empty();
    SetUI_ActiveSelf(noticeText1, isHeading);
    SetUI_ActiveSelf(noticeText2, !isHeading);
    SetUI_ActiveSelf(noticeRefresh, isHeading && slotShowData->isButtonRefresh);
    SetUI_Text(noticeText1, slotShowData->strNotice1);
    SetUI_Text(noticeText2, slotShowData->strNotice2);
}

void SlotGuildReportCard::DrawPlayer(const FriendData& player) {
    eGuildReportList mode = slotShowData->slotListType;
    ShowFaceOf(heroIcon, player);
    SetUI_ActiveSelf(m_Own, IsThePlayer(player));
    SetUI_Text(heroName, EscapeMarks(player.Name));
    SetUI_Text(heroLv, Format("Lv.{0}", player.friendLevel));
    SetUI_Text(guildDesc, DescriptionOf(player, mode));
    // A past login has a negative remaining time, so the sign is turned to get the time elapsed:
    // -3600 becomes 3600. Lists of the GuildInfo mode leave it blank.
    SetUI_Text(lastTime,
               mode == eGuildReportList::GuildInfo ? "" : GetLastTimeStr(-GetRemainTime(player.LoginDate)));
    // Plain members get no sprite, which leaves the rank image off. For officers the rank's number
    // completes the sprite name, so a value of 2 asks for i_guild_2.
    SetUI_ImageEnabled(guildAuthority, player.IsOfficer()
                                           ? ResManager::GetResSprite(
                                                 Format("i_guild_{0}", static_cast<int>(player.Authority)))
                                           : nullptr);
    SetUI_ActiveSelf(guildCheckPanel, mode == eGuildReportList::GuildMemberList);
    SetUI_ImageEnabled(
        guildCheckImage,
        ResManager::GetResSprite(player.GuildAttendanceTime > 0 ? "guild_check_on" : "guild_check_off"));
}

void SlotGuildReportCard::DrawArena(const FriendData& player) {
    using enum eGuildReportList;
    eGuildReportList mode = slotShowData->slotListType;
    // With 0 points both arena panels are hidden, so the early return below may leave their texts
    // untouched. With points, the two mode groups do not overlap and at most one panel shows.
    bool hasFought = player.ArenaPoint > 0;
    SetUI_ActiveSelf(arenaPanel,
                     hasFought && (mode == GuildInfo || mode == GuildRank || mode == GuildDungeonRank));
    SetUI_ActiveSelf(JoinarenaPanel,
                     hasFought && (mode == GuildReceive || mode == GuildWait || mode == GuildFind));
    if (!hasFought) return;
    // The rank may come back null; the joining text then holds the points with nothing after them.
    auto rank = DrawArenaRankImageSmall(player.ArenaPoint, player.MasterGradeRatio, {}, {}, arenaRank);
    SetUI_TextNumber(arenaPoint, player.ArenaPoint);
    SetUI_Text(JoinArenaPoint,
               Format("{0}  {1}", GetNumberComma(player.ArenaPoint), rank ? rank->excelData.rank_text : ""));
}

void SlotGuildReportCard::DrawButtons(const FriendData& player) {
    using enum eGuildReportList;
    eGuildReportList mode = slotShowData->slotListType;
    SetUI_ActiveSelf(buttonInfo, mode != GuildAuthority && mode != GuildRank && mode != GuildDungeonRank);
    // For a guild opened from a profile the button stays in sight but does not react.
    SetUI_ButtonInteractable(buttonInfo, !IsOnlyToLookAt());
    SetUI_ActiveSelf(buttonAccept, mode == GuildReceive);
    // One button refuses applicants, withdraws invitations and removes members; only the last
    // depends on MayRemove.
    SetUI_ActiveSelf(buttonDelete, mode == GuildReceive || mode == GuildWait ||
                                       (mode == GuildMemberList && MayRemove(player)));
    SetUI_ImageEnabled(m_removeMark,
                       ResManager::GetResSprite(IsThePlayer(player) ? "Sign_Exit" : "Sign_RemovePerson"));
    SetUI_ActiveSelf(buttonInviteGuild, mode == GuildFind && player.GuildSN == 0);

    // Only a master sees any of these. Their own row offers to dissolve the guild; another
    // officer's row shows buttons 0 and 2, and a plain member's shows 1 and 2.
    bool givesRanks = mode == GuildAuthority && IsGuildMaster(),
         getsRank = givesRanks && !IsThePlayer(player);
    SetUI_ActiveSelf(buttonGuildBreak, givesRanks && !getsRank);
    SetUI_ActiveSelf(buttonGuildAuthority0, getsRank && player.IsOfficer());
    SetUI_ActiveSelf(buttonGuildAuthority1, getsRank && !player.IsOfficer());
    SetUI_ActiveSelf(buttonGuildAuthority2, getsRank);
}

/// A guild that was opened from a profile leads to no further ones.
bool SlotGuildReportCard::IsOnlyToLookAt() const {
    return slotShowData->slotListType == eGuildReportList::GuildInfo &&
           slotShowData->infoOpenType == GuildOpenType::PROFILE;
}

void SlotGuildReportCard::Report(_tagBtnClickType button) {
    // The local pointer keeps the row, and the handler stored in it, alive during the call, even
    // if the handler leads to this card getting another row.
    Ptr<SlotShowData> row = slotShowData;
    // IsOnlyToLookAt is tested here too, because a press on the card itself does not pass through
    // the disabled info button.
    if (row && row->slotClickHandler && !IsOnlyToLookAt()) row->slotClickHandler(*row, button);
}

void SlotGuildReportCard::OnClickAuthority(int nAuthority) {
    using enum _tagGUILDAUTHORITY;
    constexpr int MAKE_MASTER = 22053, MAKE_MANAGER = 22054, MAKE_MEMBER = 22055;
    // The number has to be a value of the rank enum, as it is sent on as it is; the question
    // treats whatever is neither master nor manager as a member.
    auto rank = static_cast<_tagGUILDAUTHORITY>(nAuthority);
    // Held by the answer's closure, so the rank goes to the member who was asked about, even if
    // the card shows someone else by then.
    Ptr<FriendData> member = slotShowData->friendData;
    Ask(this,
        GetMsg(rank == MASTER    ? MAKE_MASTER
               : rank == MANAGER ? MAKE_MANAGER
                                 : MAKE_MEMBER,
               {EscapeMarks(member->Name)}),
        [=] { NetworkManager::SendPacket_GuildAuthority(member->GuildSN, rank, member->FriendCSN); });
}

void SlotGuildReportCard::OnClickGuildBreak() {
    constexpr int REALLY_DISSOLVE = 22052;
    // The guild's number is copied when the question is put, so the answer does not depend on the
    // card's row.
    Ask(this, GetMsg(REALLY_DISSOLVE),
        [guildSN = slotShowData->friendData->GuildSN] { NetworkManager::SendPacket_GuildBreak(guildSN); });
}
