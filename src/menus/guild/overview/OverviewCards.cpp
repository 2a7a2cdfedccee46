/*
 * Draws the three kinds of cell for the guild screen's lists and answers their buttons. Each
 * `SetCardData` only stores its data and marks the card due; `Draw` later puts it into the labels
 * and images. Drawing and the button handlers dereference the stored pointers, so a card must have
 * been given its data before either happens.
 */
#include "menus/guild/overview/OverviewCards.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/TimeSpans.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/NetworkManager.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildLimits.h"
#include "state/social/FriendData.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotGuildScoreCard, Card) FIELDS(HeroIcon, Rank, Name, Score);
COMPONENT(SlotGuildMemberCard, Card)
FIELDS(HeroIcon, Name, Position, LastLogin) HANDLERS(OnButtonOpenButtonPanel);
COMPONENT(SlotFindGuildCard, Card)
FIELDS(Emblem, GuildName, MemberCount, SeasonScore, Message, DirectJoinButton, RequestJoinButton,
       JoinCancelButton)
HANDLERS(OnJoinButton, OnCancelButton);

std::string OverviewMemberCount(const GuildData& guild) {
    return Format("{0}/30", guild.GuildMemberCount);
}

void SlotGuildScoreCard::SetCardData(int rank, const Ptr<FriendData>& data) {
    m_Rank = rank;
    m_FriendData = data;
    MarkDue();
}

void SlotGuildScoreCard::Draw() {
    ShowFaceOf(HeroIcon, *m_FriendData);
    SetUI_TextNumber(Rank, m_Rank);
    SetUI_Text(Name, EscapeMarks(m_FriendData->Name));
    SetUI_TextNumber(Score, m_FriendData->RaidSeasonScore);
}

/// Nothing for the last minute.
static std::string TimeSinceLogin(int seconds) {
    constexpr int LONGER_THAN_DAYS = 20107, MOST_DAYS = 30;
    // Just over 30 days gives the general message, while exactly 30 days still goes to
    // `GetLastTimeStr`. A login 90 seconds ago gets a time, and one of 60 seconds or less an empty
    // text.
    if (seconds > MOST_DAYS * A_DAY) return GetMsg(LONGER_THAN_DAYS, {MOST_DAYS});
    return seconds > A_MINUTE ? GetLastTimeStr(seconds) : "";
}

void SlotGuildMemberCard::SetCardData(const Ptr<GuildData>& guildData, const Ptr<FriendData>& friendData) {
    m_GuildData = guildData;
    m_FriendData = friendData;
    MarkDue();
}

void SlotGuildMemberCard::Draw() {
    constexpr int MASTER = 20340, MEMBER = 22024;
    ShowFaceOf(HeroIcon, *m_FriendData);
    SetUI_Text(Name, EscapeMarks(m_FriendData->Name));
    // The position is not stored with the member; it follows from comparing the member's
    // `FriendCSN` with the guild's master.
    SetUI_Text(Position, GetMsg(m_GuildData->GuildMasterCSN == m_FriendData->FriendCSN ? MASTER : MEMBER));
    // `GetRemainTime` counts towards a moment, so a past login comes out negative: 300 seconds ago
    // gives -300, and the minus sign turns it into 300 seconds elapsed.
    SetUI_Text(LastLogin, TimeSinceLogin(-GetRemainTime(m_FriendData->LoginDate)));
}

void SlotGuildMemberCard::OnButtonOpenButtonPanel() {
    SSSceneManager::PopUp("ZiVuriPopup_GuildMemberFuction", m_FriendData);
}

void SlotFindGuildCard::SetCardData(const Ptr<GuildData>& data) {
    m_GuildData = data;
    MarkDue();
}

void SlotFindGuildCard::Draw() {
    const GuildData& guild = *m_GuildData;
    ShowSmallGuildEmblem(Emblem, guild.EmblemType);
    SetUI_Text(GuildName, EscapeMarks(guild.GuildName));
    SetUI_Text(MemberCount, OverviewMemberCount(guild));
    SetUI_Text(SeasonScore, std::to_string(guild.SeasonScore));
    SetUI_Text(Message, EscapeMarks(guild.Message));
    // The three conditions exclude each other, so exactly one button shows. A nonzero `Status`
    // gives the cancel button; otherwise `OPEN` gives the direct one, and every other join type
    // the request.
    SetUI_ActiveSelf(JoinCancelButton, guild.Status != 0);
    SetUI_ActiveSelf(RequestJoinButton, guild.Status == 0 && guild.JoinType != GuildJoinType::OPEN);
    SetUI_ActiveSelf(DirectJoinButton, guild.Status == 0 && guild.JoinType == GuildJoinType::OPEN);
}

void SlotFindGuildCard::OnJoinButton() {
    NetworkManager::SendPacket_JoinGuild(m_GuildData->GuildSN);
}

void SlotFindGuildCard::OnCancelButton() {
    // A request is withdrawn by naming the player's own `CSN` as the one to be removed from the
    // guild.
    NetworkManager::SendPacket_ExileGuild(m_GuildData->GuildSN, UserData::sCharacterData->CSN);
}
