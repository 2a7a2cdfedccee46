/*
 * Keeps the mailbox as a list keyed by MailSN and picks out what the player may see. Remove and
 * SetReadMail end in UpdateIndicator, which renews the count and then raises the dot. Expiry and
 * blocking are judged anew at each question, against the clock and the block list, so hidden mails
 * stay in the list.
 */
#include "state/account/MailData.h"

#include <algorithm>

#include "data/RowOf.h"
#include "data/item/DataItem_Item.h"
#include "engine/base/Describe.h"
#include "framework/UtilEventManager.h"
#include "framework/time/ServerTime.h"
#include "state/account/IndicatorData.h"
#include "state/account/IndicatorType.h"
#include "state/account/LobbyStore.h"
#include "state/social/SocialStore.h"
#include "state/social/UserChatData.h"

DESCRIBE(MailData, MailSN, MailType, Status, SenderCSN, SenderHeroID, ItemID, ItemAmount, SendGM, ReadMail,
         SendDate, ExpireTime, SenderName, Context, LOCAL, TranslateContext, nSortValue)
DESCRIBE(MailDatas, Datas)

void MailDatas::SetData(const Ptr<MailData>& sData) {
    // A mail that is known already is replaced where it stands, so its MailSN is not doubled and
    // the order stays.
    auto place = std::ranges::find(Datas, sData->MailSN, &MailData::MailSN);
    if (place == Datas.end())
        Datas.push_back(sData);
    else
        *place = sData;
}

void MailDatas::SetDatas(const MailDatas& dDatas) {
    for (auto& mail : dDatas.Datas) SetData(mail);
}

void MailDatas::Remove(int nMailSN) {
    auto place = std::ranges::find(Datas, nMailSN, &MailData::MailSN);
    if (place != Datas.end()) Datas.erase(place);
    UpdateIndicator();
}

void MailDatas::SetReadMail(int nType) {
    for (auto& mail : Datas)
        if (mail->MailType == nType) mail->ReadMail = 1;
    UpdateIndicator();
}

bool MailData::IsFromBlocked(const ChatUserBlockDatas& blocks) const {
    // Only messages can be blocked; a gift from a blocked player still comes through.
    if (MailType != _tagMAILTYPE::NORMAL) return false;
    auto block = blocks.GetData(SenderCSN);
    return block && block->nBlockState > 0;
}

static bool IsHidden(const MailData& mail) {
    // An ExpireTime of 0 sets no limit, so such a mail is not hidden for its age.
    return (mail.ExpireTime > 0 && UtilFunction::GetRemainTime(mail.ExpireTime) <= 0) ||
           mail.IsFromBlocked(*UserData::dChatUserBlockDatas);
}

bool MailData::ComesWithAllGifts() const {
    auto item = FindRowOf<DataItem_Item>(ItemID);
    // An item without a row counts as no hero, so such a gift is still taken along.
    return MailType == _tagMAILTYPE::GIFT && !SendGM && !(item && item->excelData.system_efx == "Cash_hero");
}

std::vector<Ptr<MailData>> MailDatas::Shown(int nType) const {
    // Works on a copy of the list, so filtering and sorting leave the mailbox's own order alone.
    auto mails = Datas;
    std::erase_if(mails, [=](auto& mail) { return mail->MailType != nType || IsHidden(*mail); });
    std::ranges::stable_sort(mails, {}, &MailData::ExpireTime);
    return mails;
}

int MailDatas::GetUnReadMailCount() const {
    return std::ranges::any_of(Datas, [](auto& mail) { return !mail->ReadMail && !IsHidden(*mail); });
}

int MailDatas::GetReadMailCount(int nType) const {
    return std::ranges::any_of(Datas, [&](auto& mail) { return !mail->ReadMail && mail->MailType == nType; });
}

void MailDatas::UpdateIndicator() const {
    // Written before the dot is raised, so that a check made then finds the new count.
    UserData::sIndicatorData->MailCount = GetUnReadMailCount();
    UtilEventManager::hitCheckIndicator(eIndicatorType::MailCount);
}
