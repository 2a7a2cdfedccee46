/*
 * Draws one row of a `GuildItemList` as a guild or as a notice, and sends what its buttons ask
 * for. `SetCardData` stores the row and marks the card due. `Draw` first chooses between the two
 * panels, then leaves the buttons to `DrawButtons` and the ranking part to `DrawRank`, both of
 * which go by the row's `slotListType`. The click handlers use the guild of the row stored last.
 */
#include "menus/guild/search/SlotGuildCard.h"

#include "data/ResManagerMessage.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/values/TextHelpers.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildLimits.h"
#include "state/guild/GuildStore.h"
#include "ui/Medals.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotGuildCard, Card)
FIELDS(slotPanel, slotNotice, slotRank, m_Own, noticeText1, noticeText2, guildMarkImage, rankingImage,
       guildName, guildLevel, rankingText, guildScoreName, guildScoreText, guildMemberCountText)
FIELDS(buttonJoin0, buttonJoin1, buttonJoinWait, WaitPanel, InvitePanel, GuildInfoPanel, buttonDungeunRank)
HANDLERS(OnClickInfo, OnClickDungeunRank, OnClickJoin, OnClickInviteOk, OnClickCancel);

void SlotGuildCard::SetCardData(const SlotShowData& data) {
    slotShowData = data;
    MarkDue();
}

void SlotGuildCard::Draw() {
    const Ptr<GuildData>& guild = slotShowData.guildData;
    // A row without a guild is a notice, so exactly one of the two panels is active.
    SetUI_ActiveSelf(slotPanel, static_cast<bool>(guild));
    SetUI_ActiveSelf(slotNotice, !guild);
    // The heading is hidden when empty, so a row with only a remark shows just `noticeText2`.
    SetUI_ActiveSelf(noticeText1, !slotShowData.strNotice1.empty());
    SetUI_Text(noticeText1, slotShowData.strNotice1);
    SetUI_Text(noticeText2, slotShowData.strNotice2);
    // Must come before the lines below, which dereference the guild. The fields of the hidden
    // panel keep their old contents.
    if (!guild) return;
    ShowSmallGuildEmblem(guildMarkImage, guild->EmblemType);
    SetUI_ActiveSelf(m_Own, guild->GuildSN == UserData::sCharacterData->GuildSN);
    SetUI_Text(guildName, EscapeMarks(guild->GuildName));
    SetUI_TextNumber(guildLevel, GuildLevelOf(*guild));
    SetUI_Text(guildMemberCountText, MemberCountText(*guild));
    DrawButtons(*guild);
    DrawRank(*guild);
}

void SlotGuildCard::DrawButtons(const GuildData& guild) {
    using enum eGuildItemList;
    eGuildItemList type = slotShowData.slotListType;
    // Looked up in the store of requests at each drawing, so a recommended guild changes from a
    // join button to the waiting one once it is recorded there.
    bool wasAsked = UserData::mJoinStatusGuildData->Datas.Has(guild.GuildSN);
    // In the recommended list a guild not yet asked shows one join button by its type, or none if
    // it is `CLOSED`. Rows of other types show no join button.
    bool canBeAsked = type == RecommendStatus && !wasAsked;
    SetUI_ActiveSelf(buttonJoin0, canBeAsked && guild.JoinType == GuildJoinType::OPEN);
    SetUI_ActiveSelf(buttonJoin1, canBeAsked && guild.JoinType == GuildJoinType::BY_REQUEST);
    SetUI_ActiveSelf(buttonJoinWait, type == RecommendStatus && wasAsked);
    SetUI_ActiveSelf(WaitPanel, type == JoinStatus);
    SetUI_ActiveSelf(InvitePanel, type == InviteStatus);
    SetUI_ActiveSelf(buttonDungeunRank, type == DungeunRanking);
}

void SlotGuildCard::DrawRank(const GuildData& guild) {
    using enum eGuildItemList;
    constexpr int CONTRIBUTION = 22032, DUNGEON_SCORE = 21104, WAR_SCORE = 22194;
    eGuildItemList type = slotShowData.slotListType;
    bool isRanked = type == WorldRanking || type == DungeunRanking || type == PvpRanking;
    SetUI_ActiveSelf(slotRank, isRanked);
    SetUI_ActiveSelf(GuildInfoPanel, isRanked);
    if (!isRanked) return;
    int rank = slotShowData.nRanking;
    // A rank that has a medal shows the image and no number; for any other rank the image is
    // disabled and the number is written instead.
    Ptr<Sprite> medal = MedalOf(rank);
    SetUI_ImageEnabled(rankingImage, medal);
    SetUI_Text(rankingText, medal ? "" : GetNumberComma(rank));
    SetUI_Text(guildScoreName, GetMsg(type == WorldRanking     ? CONTRIBUTION
                                      : type == DungeunRanking ? DUNGEON_SCORE
                                                               : WAR_SCORE));
    // In a ranking row `GuildScore` holds the score of that very ranking, so one label serves all
    // three under different names.
    SetUI_TextNumber(guildScoreText, guild.GuildScore);
}

void SlotGuildCard::OnClickInfo() {
    NetworkManager::SendPacket_GuildInfo(slotShowData.guildData->GuildSN, GuildOpenType::LIST);
}

void SlotGuildCard::OnClickDungeunRank() {
    // Asks for the same guild information as `OnClickInfo`, but with another open type.
    NetworkManager::SendPacket_GuildInfo(slotShowData.guildData->GuildSN, GuildOpenType::DUNGEON_RANKING);
}

void SlotGuildCard::OnClickJoin() {
    constexpr int TOO_MANY_ASKED = 22009;
    if (SSSceneManager::CheckSceneWaitKey()) return;
    // The limit concerns requests that wait for an answer, so an `OPEN` guild passes whatever the
    // count. With a limit of 5, a fifth request goes through at a count of 4, and at 5 the player
    // gets the message.
    if (slotShowData.guildData->JoinType != GuildJoinType::OPEN &&
        UserData::mJoinStatusGuildData->Datas.Count() >= Tuning("c_user_send_invitation_limit"))
        return Tell(GetMsg(TOO_MANY_ASKED));
    AskToJoin(this, *slotShowData.guildData);
}

void SlotGuildCard::OnClickInviteOk() {
    NetworkManager::SendPacket_AcceptInviteGuild(slotShowData.guildData->GuildSN);
}

void SlotGuildCard::OnClickCancel() {
    // The player's own `CSN` is sent, so this ends the player's own tie to the guild and nobody
    // else's.
    NetworkManager::SendPacket_ExileGuild(slotShowData.guildData->GuildSN, UserData::sCharacterData->CSN);
}
