/*
 * Asks for the list of mails and carries out what the player does with them: reading, taking
 * gifts, deleting, writing. `UserData::lMailDatas` is the shared state; the list reply fills it,
 * and the later replies remove from it by serial number. Mails stay listed until the server has
 * agreed, while the read mark is set at once. Replies that bring goods first book them and then
 * show them in a popup.
 */
#include "net/requests/account/Mail.h"

#include "data/ResManagerMessage.h"
#include "data/RowOf.h"
#include "framework/scenes/SSSceneManager.h"
#include "net/requests/Reply.h"
#include "net/requests/Request.h"
#include "net/requests/account/DailyData.h"
#include "net/requests/account/Options.h"
#include "net/requests/item/Gains.h"
#include "net/wire/NumberList.h"
#include "net/wire/PacketProtocol.h"
#include "state/account/AccountStore.h"
#include "state/account/CharacterData.h"
#include "state/account/MailData.h"
#include "state/item/RewardShowData.h"
#include "ui/overlays/UIToastMsg.h"
#include "util/item/GetItemPopups.h"
#include "util/item/HeldItems.h"

using enum PacketProtocol::ECLIENTINTER;
using enum PacketProtocol::EINTERCLIENT;

namespace NetworkManager {

// Filled when a letter is sent and emptied when the server accepts it.
UserValue<Letter> unsentLetter;

void SendMailList(int nReqeustAPList) {
    bool opensMailbox =
        nReqeustAPList == MailListFor::MAILBOX || nReqeustAPList == MailListFor::MAILBOX_AT_HOME;
    // When the day's data is due, its request replaces this one and no list is asked for. The list
    // for `BUYING_AP` skips the check.
    if (opensMailbox && CheckDailyDataUpdate()) return SendPacket_DailyDataUpdate();
    SendRequest(CI_MailList, GetPlatform(), nReqeustAPList);
}

static void OnResponse_MailList(InPacket& iPacket) {
    UserData::lMailDatas->DecodeData(iPacket);
    // The server sends the purpose of the request back after the mails, and it decides what opens.
    // Apart from the two mailbox values, anything leads to the AP popup.
    int purpose = iPacket.Decode4();
    if (purpose == MailListFor::MAILBOX_AT_HOME) return PopUpAtHome("ZiVuriScreen_Mail");
    SSSceneManager::PopUp(purpose == MailListFor::MAILBOX ? "ZiVuriScreen_Mail" : "ZiVuriPopup_ItemBuyAp");
}

void SendReadMail(int nType) {
    // Marked before the server answers; the reply's result is read and then dropped, so a failure
    // does not undo the mark.
    UserData::lMailDatas->SetReadMail(nType);
    SendRequest(CI_MailRead, nType);
}

static void OnResponse_MailRead(InPacket& iPacket) {
    [[maybe_unused]] int nResult = iPacket.Decode4();
}

void SendPacket_MailTakeGift(int MailSN) {
    SendRequest(CI_MailTakeGift, MailSN);
}

static void ShowRewardPopup(int MailSN, const Ptr<RewardShowData>& sPoupShowData, bool isShowToastPopup) {
    // Both callbacks run after this function has returned, so they hold copies of the number and
    // the flag.
    auto onOpened = [MailSN](SSController&) {
        UserData::lMailDatas->Remove(MailSN);
        Announce(IC_MailTakeGift);
    };
    auto onClosed = [isShowToastPopup](SSController&) {
        if (isShowToastPopup) TellOfWarehouse();
    };
    SSSceneManager::PopUp("ZiVuriPopup_GetRune", sPoupShowData, onOpened, onClosed);
}

static void OnResponseMailTakeGift(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    int MailSN = iPacket.Decode4();
    auto item = RowOf<DataItem_Item>(iPacket.Decode4());
    // How the goods are read depends on the item's row. Without it the handler stops, and the mail
    // stays in the list.
    if (!item) return;
    Goods gift = TakeGoods(iPacket, *item);
    // Heroes without a first one leave nothing to show, so no popup opens and the mail is not
    // removed.
    if (gift.areHeroes && !gift.firstHero) return;
    // The test for heroes stands first, so that `gift.entry` is examined only for other goods.
    // Runes and filtered items get no word about the warehouse.
    bool isInWarehouse =
        !gift.areHeroes && !gift.entry->Is(_tagITEMTYPE::RUNE) && !IsSkipFilterData(*gift.entry);
    ShowRewardPopup(MailSN, RewardToShow(gift.entry, gift.firstHero, YOU_HAVE_RECEIVED), isInWarehouse);
}

void SendPacket_MailTakeGiftAll() {
    SendRequest(CI_MailTakeGiftAll);
}

static void OnResponseMailTakeGiftAll(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    // The gains come before the serial numbers on the wire. Only the mails named there leave the
    // list, so any that the server did not empty remain.
    auto gifts = TakeGains(iPacket);
    auto taken = Read<NumberList>(iPacket);
    for (int MailSN : taken->Datas) UserData::lMailDatas->Remove(MailSN);
    // Announced before the popup opens, unlike the single gift, which waits for it.
    Announce(IC_MailTakeGiftAll);

    // One unfiltered gift is enough; with no gifts at all this is false.
    bool isInWarehouse =
        std::ranges::any_of(gifts->Datas, [](auto& gift) { return !IsSkipFilterData(*gift); });
    auto onClosed = [isInWarehouse](SSController&) {
        if (isInWarehouse) TellOfWarehouse();
    };
    // Three gifts open the list, one opens the single popup. With none nothing opens, and
    // `onClosed` is not handed to anyone.
    if (gifts->Datas.size() > 1)
        ShowRewardList(gifts, ITEMS_RECEIVED, onClosed);
    else if (!gifts->Datas.empty())
        ShowReward(gifts->Datas.front(), nullptr, YOU_HAVE_RECEIVED, onClosed);
}

void SendPacket_MailTakeFriendPointAll() {
    SendRequest(CI_MailTakeFriendPointAll);
}

static void OnResponseMailTakeFriendPointAll(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    auto points = TakeGain(iPacket);
    // The reply names no mails, so those shown under the friend point type are removed together.
    for (auto& mail : UserData::lMailDatas->Shown(_tagMAILTYPE::FRIENDPOINT))
        UserData::lMailDatas->Remove(mail->MailSN);
    Announce(IC_MailTakeFriendPointAll);
    ShowReward(points, nullptr, YOU_HAVE_RECEIVED);
}

void SendPacket_MailDelete(int MailSN) {
    SendRequest(CI_MailDelete, MailSN);
}

static void OnResponseMailDelete(InPacket& iPacket) {
    if (Refused(iPacket)) return;
    UserData::lMailDatas->Remove(iPacket.Decode4());
    Announce(IC_MailDelete);
}

void SendPacket_MailWrite(const std::string& recipient, const std::string& text) {
    // Kept before sending, so that the text is still there if the server refuses.
    unsentLetter = Letter{recipient, text};
    SendRequest(CI_MailWrite, UserData::sCharacterData->Name, recipient, text);
}

static void OnResponseMailWrite(InPacket& iPacket) {
    constexpr int MAIL_IS_SENT = 20253;
    if (Refused(iPacket)) return;
    // Reached only after acceptance; a refusal returns above and keeps the letter.
    unsentLetter = Letter();
    UIToastMsg::ShowToolTip(ResManagerMessage::GetMsg(MAIL_IS_SENT));
}

static const PacketFamily s_mail([] {
    AddPacketHandler(IC_MailList, OnResponse_MailList);
    AddPacketHandler(IC_MailRead, OnResponse_MailRead);
    AddPacketHandler(IC_MailTakeGift, OnResponseMailTakeGift);
    AddPacketHandler(IC_MailTakeGiftAll, OnResponseMailTakeGiftAll);
    AddPacketHandler(IC_MailTakeFriendPointAll, OnResponseMailTakeFriendPointAll);
    AddPacketHandler(IC_MailDelete, OnResponseMailDelete);
    AddPacketHandler(IC_MailWrite, OnResponseMailWrite);
});

}  // namespace NetworkManager
