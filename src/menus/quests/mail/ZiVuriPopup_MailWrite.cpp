/*
 * Takes a recipient and a text, checks them and passes them to the network layer. OnSet fills the
 * fields, Draw refreshes the counter and the button from them, and OnOkButton repeats the checks
 * more strictly before it sends and closes.
 */
#include "menus/quests/mail/ZiVuriPopup_MailWrite.h"

#include "data/ResManagerMessage.h"
#include "engine/base/Format.h"
#include "engine/base/Split.h"
#include "engine/base/Utf.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/InputField.h"
#include "framework/elements/UiElements.h"
#include "net/requests/account/Mail.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/MailData.h"
#include "ui/popups/Ask.h"
#include "ui/popups/ForbiddenWords.h"

using ResManagerMessage::GetMsg;

COMPONENT(ZiVuriPopup_MailWrite, MenuScene)
FIELDS(m_MailName, m_MailContent, m_MailContentLength, m_OkButton)
HANDLERS(OnOkButton) NEEDS(m_MailName, m_MailContent, m_MailContentLength);

void ZiVuriPopup_MailWrite::OnSet(const Value& data) {
    MenuScene::OnSet(data);
    m_MailContent->SetLimit(MailData::LONGEST_TEXT);
    auto answered = Param<Ptr<MailData>>(data, 0);
    const NetworkManager::Letter& unsent = NetworkManager::unsentLetter;
    // An answer starts with the sender's name and no text; otherwise both fields are filled from
    // the unsent letter.
    m_MailName->SetText(answered ? answered->SenderName : unsent.recipient);
    m_MailContent->SetText(answered ? "" : unsent.text);
}

void ZiVuriPopup_MailWrite::Draw() {
    // Counted in UTF-16 units, so a character outside the basic plane, such as most emoji, adds
    // two.
    m_MailContentLength->SetText(
        Format("{0}/{1}", Utf16Length(m_MailContent->GetText()), MailData::LONGEST_TEXT));
    bool isWritten = !m_MailName->GetText().empty() && !m_MailContent->GetText().empty();
    UtilFunction::SetUI_ButtonInteractable(m_OkButton, isWritten);
}

void ZiVuriPopup_MailWrite::OnOkButton() {
    constexpr int NOT_TO_ONESELF = 20209;
    // Draw lets a name of mere spaces pass; trimmed, it is empty and stops below. The text is sent
    // untrimmed.
    std::string recipient(Trim(m_MailName->GetText())), text = m_MailContent->GetText();
    if (CheckSceneWaitKey() || recipient.empty() || text.empty()) return;
    if (recipient == UserData::sCharacterData->Name) return Tell(GetMsg(NOT_TO_ONESELF));
    if (Trim(text).empty()) return m_MailContent->SetText("");
    if (RefusesForbiddenWord(text)) return;
    NetworkManager::SendPacket_MailWrite(recipient, text);
    Close();
}
