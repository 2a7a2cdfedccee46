/*
 * Fills a page about the player's own guild and answers its buttons. `Draw` reads the counts and
 * the list afresh from `UserData::sGuildData`, so a change in the store shows once the page is
 * marked due through `UpdateReportPage`. The click handlers change nothing here: they open another
 * popup or send a request.
 */
#include "menus/guild/members/ZiVuriScreen_Guild_ReportPage.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/GuildRules.h"
#include "menus/guild/members/GuildReportList.h"
#include "menus/guild/settings/ZiVuriPopup_Guild_Create.h"
#include "net/NetworkManager.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "state/guild/GuildData.h"
#include "state/guild/GuildStore.h"
#include "ui/popups/Ask.h"

using namespace UtilFunction;

COMPONENT(ZiVuriScreen_Guild_ReportPage, GuildPage)
FIELDS(guildReportList, uiFrind_InputField, uiGuild_Count, uiButton_GuildMaster, uiButton_GuildOption,
       uiButtonAllCancel)
HANDLERS(OnClickInviteFind, OnClickGuildMaster, OnClickGuildOption, OnClickButtonAllCancelHandler);

void ZiVuriScreen_Guild_ReportPage::Draw() {
    // The list is not among the needed fields, so a page may come without one; such a page draws
    // nothing, its buttons included.
    if (!guildReportList) return;
    const GuildData& guild = *UserData::sGuildData;
    guildReportList->MakeItemList();
    SetUI_Text(uiGuild_Count, Format("<color=#ffe682>{0}</color>/{1}",
                                     guild.GetGuildMemberCount(_tagFRIENDSTATUS::ACCEPTED), GuildCapacity()));
    SetUI_ActiveSelf(uiButton_GuildMaster, IsGuildMaster());
    SetUI_ActiveSelf(uiButton_GuildOption, HasGuildRank());
    // Counts the same `INVITED` entries that `OnClickButtonAllCancelHandler` refuses, so the
    // button is disabled when there are none.
    SetUI_ButtonInteractable(uiButtonAllCancel, guild.GetGuildMemberCount(_tagFRIENDSTATUS::INVITED) > 0);
}

void ZiVuriScreen_Guild_ReportPage::OnClickInviteFind() {
    constexpr int NEEDS_A_NAME = 20542;
    if (SSSceneManager::CheckSceneWaitKey()) return;
    // Trimmed before the test, so a name of blanks alone counts as empty and gets the message
    // instead of a request.
    std::string name(Trim(uiFrind_InputField->GetText()));
    if (name.empty()) return Tell(ResManagerMessage::GetMsg(NEEDS_A_NAME));
    NetworkManager::SendPacket_InviteGuild(0, name);
}

void ZiVuriScreen_Guild_ReportPage::OnClickGuildMaster() {
    SSSceneManager::PopUp("ZiVuriPopup_Guild_Authority");
}

void ZiVuriScreen_Guild_ReportPage::OnClickGuildOption() {
    SSSceneManager::PopUp("ZiVuriPopup_Guild_Create", List{ZiVuriPopup_Guild_Create::CHANGE});
}

void ZiVuriScreen_Guild_ReportPage::OnClickButtonAllCancelHandler() {
    constexpr int REALLY_REFUSE_ALL = 22103;
    // The request is sent from the callback alone, and `GuildSN` is read when that runs, not when
    // the question is put.
    Ask(this, ResManagerMessage::GetMsg(REALLY_REFUSE_ALL), [] {
        NetworkManager::SendPacket_GuildJoinAllCancel(UserData::sGuildData->GuildSN,
                                                      _tagFRIENDSTATUS::INVITED);
    });
}
