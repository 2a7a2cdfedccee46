/*
 * Shows one letter as a card, with its sender, text, dates and attached item, and passes its
 * buttons on. `SetCardData` keeps the letter and `Draw` fills the parts from it; taking and
 * deleting send only the letter's number. A letter must be set before the card is drawn or
 * pressed, since no method checks for a missing one.
 */
#include "menus/quests/mail/SlotMailCard.h"

#include "data/ResManager.h"
#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "engine/base/Format.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Image.h"
#include "engine/screen/Label.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/Countdown.h"
#include "menus/shared/HeroKindMarks.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/account/Mail.h"
#include "net/requests/social/FriendRequests.h"
#include "state/account/MailData.h"
#include "util/item/StorageLimits.h"

using namespace UtilFunction;
using ResManagerMessage::GetMsg;

COMPONENT(SlotMailCard, Card)
FIELDS(MailTitle, MailFrom, MailContext, MailSendDate, MailExpireTime, sSlotItemCard, HeroIcon, heroElenemt,
       heroClass, m_ReplyButton)
HANDLERS(OnClickTakeButton, OnClickReplyButton, OnClickDeleteButton, OnClickUserInfoButton)
NEEDS(MailExpireTime);

void SlotMailCard::SetCardData(const Ptr<MailData>& data) {
    m_MailData = data;
    MarkDue();
}

void SlotMailCard::Draw() {
    constexpr int SENT_AT = 20119;
    const MailData& mail = *m_MailData;
    DateTime sent = GetConvertGmTimeSecondLocalDataTime(mail.SendDate);
    SetUI_Text(MailTitle, Title());
    // The name and the text are escaped so that marks in them are shown as characters and do not
    // format the label. The title needs none of this, being built from messages and item names.
    SetUI_Text(MailFrom, EscapeMarks(mail.SenderName));
    SetUI_Text(MailContext, EscapeMarks(mail.Context));
    SetUI_Text(MailSendDate, GetMsg(SENT_AT, {sent.year, sent.month, sent.day, sent.hour, sent.minute}));
    MailExpireTime->Until(mail.ExpireTime, ranOut);
    SetUI_ActiveSelf(m_ReplyButton, mail.SenderCSN > 0);  // the operators read no letters
    // A letter with an amount of 0 or less passes null to the cell, so a reused card does not go
    // on with the last letter's item.
    if (sSlotItemCard)
        sSlotItemCard->SetCardData(mail.ItemAmount > 0 ? New<ItemShowData>(mail.ItemID, mail.ItemAmount)
                                                       : nullptr);
    DrawSender();
}

// The two kinds with a fixed title are settled before the item is looked up. Any other letter is
// named after its item and amount, and has an empty title if the item has no row.
std::string SlotMailCard::Title() const {
    constexpr int A_MESSAGE = 20115, SO_MANY_OF = 20116, FRIENDSHIP_POINTS = 20117;
    if (m_MailData->MailType == _tagMAILTYPE::NORMAL) return GetMsg(A_MESSAGE);
    if (m_MailData->MailType == _tagMAILTYPE::FRIENDPOINT) return GetMsg(FRIENDSHIP_POINTS);
    auto item = FindRowOf<DataItem_Item>(m_MailData->ItemID);
    return item ? GetMsg(SO_MANY_OF, {item->excelData.name, m_MailData->ItemAmount}) : "";
}

void SlotMailCard::DrawSender() {
    auto hero = FindRowOf<DataHero_HeroBase>(m_MailData->SenderHeroID);
    // A sender whose hero has no row gets the notice picture.
    SetUI_ImageEnabled(HeroIcon, ResManager::GetResSprite(hero ? hero->excelData.heroIcon : "Mode_Notice"));
    ShowHeroKindMarks(heroElenemt, heroClass, m_MailData->SenderHeroID);
}

void SlotMailCard::OnClickTakeButton() {
    // A true answer means that the gift would not fit; the letter then stays and no request goes
    // out.
    if (CheckMaxInventoryForGift(m_MailData->ItemID, m_MailData->ItemAmount)) return;
    NetworkManager::SendPacket_MailTakeGift(m_MailData->MailSN);
}

void SlotMailCard::OnClickReplyButton() {
    // The popup receives the letter itself, not just its number.
    SSSceneManager::PopUp("ZiVuriPopup_MailWrite", m_MailData);
}

void SlotMailCard::OnClickDeleteButton() {
    NetworkManager::SendPacket_MailDelete(m_MailData->MailSN);
}

void SlotMailCard::OnClickUserInfoButton() {
    // The same test as for the reply button: without a positive `SenderCSN` there is no player to
    // show.
    if (m_MailData->SenderCSN > 0)
        NetworkManager::SendPacket_OtherUserDetailInfo(m_MailData->SenderCSN, m_MailData->SenderName);
}
