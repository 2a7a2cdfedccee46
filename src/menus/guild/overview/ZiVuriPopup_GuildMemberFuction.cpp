/*
 * Offers the profile of one guild member and a mail to them. `OnSet` keeps the member's
 * `FriendData`, from which `Draw` and both buttons work. Either button closes this popup before it
 * goes on to the next step.
 */
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/guild/GuildRules.h"
#include "menus/shared/MenuScene.h"
#include "net/NetworkManager.h"
#include "net/requests/social/FriendRequests.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/MailData.h"
#include "state/social/FriendData.h"

using namespace UtilFunction;

/// What the player can do with the member whose `FriendData` it is opened with: see the profile, or write.
class ZiVuriPopup_GuildMemberFuction : public MenuScene {
public:
    void OnSet(const Value& data) override;

protected:
    void Draw() override;
    void OnButtonProfile();
    void OnButtonMail();

    Ref<Image> m_Face;
    Ref<Label> m_Name, m_Level;
    Ref<Button> m_MailButton;

private:
    Ptr<FriendData> m_member;
};

COMPONENT(ZiVuriPopup_GuildMemberFuction, MenuScene)
FIELDS(m_Face, m_Name, m_Level, m_MailButton) HANDLERS(OnButtonProfile, OnButtonMail);

void ZiVuriPopup_GuildMemberFuction::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    // The fallback keeps `m_member` from being null, as the other methods dereference it
    // unchecked.
    m_member = Param(data, 0, New<FriendData>());
}

void ZiVuriPopup_GuildMemberFuction::Draw() {
    ShowFaceOf(m_Face, *m_member);
    SetUI_Text(m_Name, EscapeMarks(m_member->Name));
    SetUI_Text(m_Level, Format("Lv.{0}", m_member->friendLevel));
    // Players cannot write to themselves.
    SetUI_ButtonInteractable(m_MailButton, m_member->FriendCSN != UserData::sCharacterData->CSN);
}

void ZiVuriPopup_GuildMemberFuction::OnButtonProfile() {
    // `m_member` is still read after `Close`, so this object has to outlive that call.
    Close();
    NetworkManager::SendPacket_OtherUserDetailInfo(m_member->FriendCSN, m_member->Name);
}

void ZiVuriPopup_GuildMemberFuction::OnButtonMail() {
    // The addressee is handed over as the sender of a mail, as if the player were answering one;
    // no other field is filled.
    auto fromMember = New<MailData>();
    fromMember->SenderName = m_member->Name;
    Close();
    SSSceneManager::PopUp("ZiVuriPopup_MailWrite", fromMember);
}
