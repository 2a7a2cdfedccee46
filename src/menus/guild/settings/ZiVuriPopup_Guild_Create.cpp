/*
 * Runs one popup in two modes, founding a guild or changing the settings of the player's own.
 * OnSet picks the mode and prepares a working GuildData, the emblem popup writes its choice into
 * that object, and OnButtonOk checks the texts before anything is sent. Founding asks about the
 * price first, while a change is sent at once. The button leaves the popup open: the successful
 * replies registered in OnCreate finish the work.
 */
#include "menus/guild/settings/ZiVuriPopup_Guild_Create.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/base/Split.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/Prices.h"
#include "menus/shared/Replies.h"
#include "menus/shared/social/GuildEmblem.h"
#include "net/NetworkManager.h"
#include "net/Tuning.h"
#include "net/requests/guild/GuildMemberRequests.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/OptionData.h"
#include "state/guild/GuildLimits.h"
#include "state/guild/GuildStore.h"
#include "ui/choices/DropDownList.h"
#include "ui/choices/DropDownListItem.h"
#include "ui/popups/Ask.h"
#include "ui/popups/ForbiddenWords.h"

using namespace UtilFunction;
using enum PacketProtocol::EINTERCLIENT;
using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_Guild_Create, MenuScene)
FIELDS(m_nGuildNameInputField, m_nGuildDescInputField, title, m_nGuildNameLength, m_nGuildDescLength,
       m_nOptionGuildNameText, m_nOptionGuildNamePanel, CreateButton, ChangeButton, dropDownList,
       GuildMarkImage)
HANDLERS(OnButtonSelectIcon, OnButtonOk)
NEEDS(m_nGuildNameInputField, m_nGuildDescInputField, CreateButton, dropDownList);

// Both the button in Draw and the question in AskToFound take the price from here, so they show
// the same amount.
static Price CostOfFounding() {
    return {_tagITEMID::SILVER, Tuning("c_guild_create_cost")};
}

void ZiVuriPopup_Guild_Create::OnCreate() {
    MenuScene::OnCreate();
    OnSuccess(this, IC_CreateGuild, &ZiVuriPopup_Guild_Create::OnFounded);
    OnSuccess(this, IC_ChangeGuildInfo, &MenuScene::Close);
}

void ZiVuriPopup_Guild_Create::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_isChange = Param(data, 0, CREATE) != CREATE;
    // The deep copy keeps an emblem picked here out of UserData::sGuildData, so closing without OK
    // leaves the player's guild as it was.
    m_CreateGuildData = m_isChange ? CopyDeep(*UserData::sGuildData).As<GuildData>() : New<GuildData>();
    if (!m_isChange) m_CreateGuildData->EmblemType = FIRST_GUILD_EMBLEM;
    m_nGuildNameInputField->SetLimit(LONGEST_GUILD_NAME);
    m_nGuildNameInputField->SetText(m_CreateGuildData->GuildName);
    m_nGuildDescInputField->SetLimit(LONGEST_GUILD_MESSAGE);
    m_nGuildDescInputField->SetText(m_CreateGuildData->Message);

    dropDownList->Items.clear();
    // OnButtonOk sends the selected place as the join type itself. The order of this list must
    // therefore match the values of the types, with OPEN at place 0.
    for (int joinType : {GuildJoinType::OPEN, GuildJoinType::BY_REQUEST, GuildJoinType::CLOSED})
        dropDownList->Items.push_back(
            New<DropDownListItem>(JoinTypeName(joinType), std::to_string(joinType)));
    dropDownList->RebuildPanel();
    // A stored type outside the range is clamped, so that the list gets a place that exists.
    dropDownList->SetItemIndex(
        std::clamp(m_CreateGuildData->JoinType, GuildJoinType::OPEN, GuildJoinType::CLOSED));
}

void ZiVuriPopup_Guild_Create::Draw() {
    constexpr int FOUND_A_GUILD = 20375, GUILD_SETTINGS = 22068;
    SetUI_Text(title, GetMsg(m_isChange ? GUILD_SETTINGS : FOUND_A_GUILD));
    SetUI_ActiveSelf(CreateButton, !m_isChange);
    SetUI_ActiveSelf(m_nGuildNameInputField, !m_isChange);
    SetUI_ActiveSelf(ChangeButton, m_isChange);
    SetUI_ActiveSelf(m_nOptionGuildNamePanel, m_isChange);
    // The name was typed by a player, so its marks are escaped to appear as plain characters in
    // the label.
    SetUI_Text(m_nOptionGuildNameText, EscapeMarks(m_CreateGuildData->GuildName));
    CreateButton->Show(CostOfFounding());
    ShowLengthOf(m_nGuildNameLength, *m_nGuildNameInputField);
    ShowLengthOf(m_nGuildDescLength, *m_nGuildDescInputField);
    ShowGuildEmblem(GuildMarkImage, m_CreateGuildData->EmblemType);
}

void ZiVuriPopup_Guild_Create::OnButtonSelectIcon() {
    // The popup receives the pointer, not a copy. Its OK changes EmblemType in this object, and
    // the callback redraws to show the new emblem.
    SSSceneManager::PopUp("ZiVuriPopup_Guild_Emblem", m_CreateGuildData, {},
                          Safe([this](SSController&) { Redraw(); }));
}

void ZiVuriPopup_Guild_Create::OnButtonOk() {
    constexpr int NEEDS_A_NAME = 22075, NEEDS_A_MESSAGE = 22081;
    if (CheckSceneWaitKey()) return;
    std::string name(Trim(m_nGuildNameInputField->GetText())), message = m_nGuildDescInputField->GetText();
    if (name.empty()) return Tell(GetMsg(NEEDS_A_NAME));
    if (message.empty()) return Tell(GetMsg(NEEDS_A_MESSAGE));
    // In change mode the hidden name field still holds the guild's name from OnSet, so that name
    // passes through the same checks although it isn't sent.
    if (!AcceptsGuildName(name) || RefusesForbiddenWord(message)) return;
    if (!m_isChange) return AskToFound(name, message);
    // This request also carries the notice, which can't be edited here, so the stored one goes
    // back unchanged.
    NetworkManager::SendPacket_ChangeGuildInfo(UserData::sGuildData->GuildSN, message,
                                               dropDownList->SelectedIndex(), m_CreateGuildData->EmblemType,
                                               UserData::sGuildData->sGuildNotice);
}

void ZiVuriPopup_Guild_Create::AskToFound(const std::string& name, const std::string& message) {
    constexpr int REALLY_FOUND = 22015;
    // The texts are captured by value, since the references point to locals of OnButtonOk. The
    // join type and the emblem are read only when the callback runs.
    AskPrice(this, GetMsg(REALLY_FOUND, {EscapeMarks(name)}), CostOfFounding(), [this, name, message] {
        NetworkManager::SendPacket_CreateGuild(name, message, UserData::sOptionData->Language,
                                               dropDownList->SelectedIndex(), m_CreateGuildData->EmblemType);
    });
}

void ZiVuriPopup_Guild_Create::OnFounded() {
    WelcomeFounder();
}
