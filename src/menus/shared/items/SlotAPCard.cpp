/*
 * Gathers the energy that the player can still collect and shows one source of it on each card.
 * Stock makes entries that hold either a mail or a stack, SetCardData keeps one and marks the card
 * due, and Draw shows it. The button then takes the gift by the serial of its mail, or uses the
 * potion. An entry must be set before drawing or tapping, since the potion is read whenever there
 * is no mail.
 */
#include "menus/shared/items/SlotAPCard.h"

#include "data/ResManagerMessage.h"
#include "data/item/ItemID.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"
#include "framework/time/ServerTime.h"
#include "menus/shared/cells/SlotItemCard.h"
#include "net/requests/account/Mail.h"
#include "state/account/AccountStore.h"
#include "state/account/MailData.h"
#include "state/item/ItemStore.h"
#include "util/item/UseItem.h"

using ResManagerMessage::GetMsg;

COMPONENT(SlotAPCard, Card)
FIELDS(sSlotItemCard, m_Name, MailExpireTime)
HANDLERS(OnClickTakeButton) NEEDS(sSlotItemCard, m_Name, MailExpireTime);

std::vector<SlotAPCard::SlotShowData> SlotAPCard::Stock() {
    std::vector<SlotShowData> stock;
    for (auto& mail : UserData::lMailDatas->Datas)
        if (mail->ItemID == _tagITEMID::AP && mail->ItemAmount > 0) stock.push_back({mail, nullptr});
    // Sorted before the potions are added, because the key reads the mail, which potions lack.
    // Being stable, it leaves gifts that expire together in the order of the mailbox.
    std::ranges::stable_sort(stock, {}, [](auto& gift) { return gift.m_MailData->ExpireTime; });
    for (auto& [serial, stack] : UserData::dInventoryDatas->Datas)
        if (stack->Amount > 0 && UtilFunction::IsEnergyPotion(*stack)) stock.push_back({nullptr, stack});
    return stock;
}

void SlotAPCard::SetCardData(const SlotShowData& data) {
    slotShowData = data;
    MarkDue();
}

void SlotAPCard::Draw() {
    using namespace UtilFunction;
    constexpr int IN_THE_BAG = 20427;
    auto& [mail, potion] = slotShowData;
    auto item = mail ? New<ItemShowData>(mail->ItemID, mail->ItemAmount)
                     : New<ItemShowData>(potion->ItemID, potion->Amount);
    sSlotItemCard->SetCardData(item);
    m_Name->SetText(item->itemBaseData ? item->itemBaseData->excelData.name : "");
    MailExpireTime->SetText(
        mail ? GetMsg("Energy_Expires", {GetRemainTimeStr(GetRemainTime(mail->ExpireTime))})
             : GetMsg(IN_THE_BAG));
}

void SlotAPCard::OnClickTakeButton() {
    auto& [mail, potion] = slotShowData;
    mail ? NetworkManager::SendPacket_MailTakeGift(mail->MailSN) : UtilFunction::UseFromInventory(potion);
}
