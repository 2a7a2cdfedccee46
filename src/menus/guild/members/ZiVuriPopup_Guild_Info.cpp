/*
 * Shows one guild and lets the player ask to join it. `OnSet` takes the guild from the scene's
 * parameters, `Draw` fills the labels, the emblem and the member list from it, and `OnClickJoin`
 * passes the same guild on to `AskToJoin`. Whether the button can be pressed is worked out anew at
 * each drawing, from the guild, the player's character and the stored invitations and requests.
 */
#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/GuildScene.h"
#include "menus/guild/members/GuildReportList.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/requests/guild/GuildSearchRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildLimits.h"
#include "state/guild/GuildStore.h"

using namespace UtilFunction;

/// Any guild with its members, and the way into it. The reply to `SendPacket_GuildInfo` opens it.
class ZiVuriPopup_Guild_Info : public GuildScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnClickJoin();

    Ref<Label> m_GuildNameText, m_MasterNameText, m_GuildIconLevelText, m_GuildLevelText;
    Ref<Label> m_GuildJoinText, m_GuildMessageText, m_GuildMemberText;
    Ref<Image> m_GuildMark;
    Ref<Button> m_ButtonJoin;
    Ref<Object> m_joinPlace;
    Ref<GuildReportList> guildReportList;

private:
    Ptr<GuildData> m_GuildData;
};

COMPONENT(ZiVuriPopup_Guild_Info, GuildScene)
FIELDS(m_GuildNameText, m_MasterNameText, m_GuildIconLevelText, m_GuildLevelText, m_GuildJoinText,
       m_GuildMessageText, m_GuildMemberText, m_GuildMark, m_ButtonJoin, m_joinPlace, guildReportList)
HANDLERS(OnClickJoin) NEEDS(guildReportList);

// Every condition must hold. The player is in no guild (`GuildSN` below 1) and is not listed among
// this one's members, a place is free, the guild is neither closed nor shown with `PROFILE`, and
// no invitation or request between the two is pending. A guild whose count equals
// `GuildCapacity()` is full.
static bool CanAskToJoin(const GuildData& guild) {
    return UserData::sCharacterData->GuildSN < 1 && guild.GuildMemberCount < GuildCapacity() &&
           guild.JoinType != GuildJoinType::CLOSED && guild.InfoOpenType != GuildOpenType::PROFILE &&
           !guild.GetGuildMemberData(UserData::sCharacterData->CSN) &&
           !UserData::mInviteStatusGuildData->GetData(guild.GuildSN) &&
           !UserData::mJoinStatusGuildData->GetData(guild.GuildSN);
}

void ZiVuriPopup_Guild_Info::OnSet(const Value& data) {
    GuildScene::OnSet(data);
    // The empty guild is the fallback for a missing parameter, because `Draw` dereferences
    // `m_GuildData` without a check.
    m_GuildData = Param(data, 0, New<GuildData>());
}

void ZiVuriPopup_Guild_Info::Draw() {
    constexpr int JOIN = 20359, ASK_TO_JOIN = 20360;
    const GuildData& guild = *m_GuildData;
    // Null when the member list lacks the master; the name is then left blank.
    auto master = guild.GetGuildMemberData(guild.GuildMasterCSN);
    ShowGuildEmblem(m_GuildMark, guild.EmblemType);
    SetUI_Text(m_GuildNameText, EscapeMarks(guild.GuildName));
    SetUI_Text(m_MasterNameText, master ? EscapeMarks(master->Name) : "");
    SetUI_TextNumber(m_GuildIconLevelText, GuildLevelOf(guild));
    SetUI_Text(m_GuildLevelText, Format("Lv.{0}", GuildLevelOf(guild)));
    SetUI_Text(m_GuildJoinText, JoinTypeName(guild.JoinType));
    SetUI_Text(m_GuildMemberText, MemberCountText(guild));
    SetUI_Text(m_GuildMessageText, EscapeMarks(guild.Message));
    SetUI_ButtonText(m_ButtonJoin,
                     ResManagerMessage::GetMsg(guild.JoinType == GuildJoinType::OPEN ? JOIN : ASK_TO_JOIN));
    // A player who has a guild does not see the place at all; for one without, the next line may
    // still disable the button.
    SetUI_ActiveSelf(m_joinPlace, UserData::sCharacterData->GuildSN < 1);
    SetUI_ButtonInteractable(m_ButtonJoin, CanAskToJoin(guild));
    guildReportList->MakeItemList(m_GuildData);
}

void ZiVuriPopup_Guild_Info::OnClickJoin() {
    if (!CheckSceneWaitKey()) AskToJoin(this, *m_GuildData);
}
