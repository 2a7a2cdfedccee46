/*
 * Shows the mails of the selected tab as cards, with counts and unread marks on the tabs and a
 * button that takes many at once. Nothing is kept here: Draw reads the account's mail store anew,
 * and replies to deleting or taking, a change of tab or a card whose time ran out lead back to it.
 */
#include "menus/quests/mail/ZiVuriScreen_Mail.h"

#include "data/ResManagerMessage.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Button.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "menus/quests/mail/SlotMailCard.h"
#include "menus/shared/CardList.h"
#include "net/requests/account/Mail.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/MailData.h"
#include "ui/choices/UITabControl.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;
using enum PacketProtocol::EINTERCLIENT;

COMPONENT(ZiVuriScreen_Mail, MenuScene)
FIELDS(m_List, m_TabCounts, m_Indicator, m_TakeGiftAllButton, m_WriteMailButton, m_OneByOne)
HANDLERS(OnTab, OnButtonTakeGiftAll, OnButtonWriteMail, OnButtonInventory) NEEDS(m_List);

// The selected tab's index picks its mail type here, and the counts and indicators are filled by
// the same index, so all three must keep the order of the tabs.
static constexpr std::array TYPES_OF_TABS{_tagMAILTYPE::GIFT, _tagMAILTYPE::FRIENDPOINT,
                                          _tagMAILTYPE::NORMAL};

void ZiVuriScreen_Mail::OnCreate() {
    MenuScene::OnCreate();
    OnReply(this, {IC_MailDelete, IC_MailTakeGift, IC_MailTakeGiftAll, IC_MailTakeFriendPointAll},
            &MenuScene::Redraw);
}

int ZiVuriScreen_Mail::ShownType() const {
    return TYPES_OF_TABS[GetObject().Get<UITabControl>()->Selected()];
}

void ZiVuriScreen_Mail::Draw() {
    int type = ShownType();
    bool areMessages = type == _tagMAILTYPE::NORMAL;
    auto mails = UserData::lMailDatas->Shown(type);
    // Messages and gifts have different cells, so the kind is set before the list is filled.
    m_List->UseCell(areMessages ? "Message" : "Gift");
    m_List->Show<SlotMailCard>(mails, [this](SlotMailCard& card, auto& mail) {
        card.ranOut = [this] { Redraw(); };
        card.SetCardData(mail);
    });
    SetUI_ActiveSelf(m_WriteMailButton, areMessages);
    DrawTakeAll(mails, type);

    DrawTabs();
    // Sent after the tabs are drawn, so this pass still marks what was unread when the screen was
    // drawn.
    if (UserData::lMailDatas->GetReadMailCount(type) > 0) NetworkManager::SendReadMail(type);
}

/// The button says how many it takes.
void ZiVuriScreen_Mail::DrawTakeAll(const std::vector<Ptr<MailData>>& mails, int type) {
    // With 5 gifts of which 3 can go together, the button gets 3 and 5 and the label tells of the
    // others. With 0 of 5 the button is disabled, and with no mails the label is hidden as well.
    // For types other than gifts, together stays equal to all.
    int all = static_cast<int>(mails.size()), together = all;
    if (type == _tagMAILTYPE::GIFT)
        together = static_cast<int>(std::ranges::count_if(mails, &MailData::ComesWithAllGifts));
    SetUI_ActiveSelf(m_TakeGiftAllButton, type != _tagMAILTYPE::NORMAL);
    SetUI_ButtonInteractable(m_TakeGiftAllButton, together > 0);
    SetUI_ButtonText(m_TakeGiftAllButton, together == 0 || together == all
                                              ? GetMsg("Mail_TakeAll")
                                              : GetMsg("Mail_TakeSome", {together, all}));
    SetUI_ActiveSelf(m_OneByOne, together < all);
    SetUI_Text(m_OneByOne, GetMsg(together > 0 ? "Mail_OthersOneByOne" : "Mail_OneByOne"));
}

void ZiVuriScreen_Mail::DrawTabs() {
    for (size_t tab = 0; tab < TYPES_OF_TABS.size(); ++tab) {
        auto mails = UserData::lMailDatas->Shown(TYPES_OF_TABS[tab]);
        m_TabCounts[tab]->SetText(mails.empty() ? "" : std::to_string(mails.size()));
        // all_of is true for an empty list, so a tab without mails gets no mark.
        m_Indicator[tab]->SetActive(!std::ranges::all_of(mails, &MailData::ReadMail));
    }
}

void ZiVuriScreen_Mail::OnTab() {
    m_List->ScrollToTop();
    Redraw();
}

void ZiVuriScreen_Mail::OnButtonTakeGiftAll() {
    // The button is hidden for messages, which leaves friendship points as the other case.
    if (ShownType() == _tagMAILTYPE::GIFT)
        NetworkManager::SendPacket_MailTakeGiftAll();
    else
        NetworkManager::SendPacket_MailTakeFriendPointAll();
}

void ZiVuriScreen_Mail::OnButtonWriteMail() {
    SSSceneManager::PopUp("ZiVuriPopup_MailWrite");
}

void ZiVuriScreen_Mail::OnButtonInventory() {
    Close();
    SSSceneManager::PopUp("ZiVuriPopup_Inventory");
}
