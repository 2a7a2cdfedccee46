/*
 * Makes the game's mails and looks after their lifetime. Both SendMail functions add to the list
 * that Mails returns, the one with a sender by way of the other. Mails whose time is up go to
 * LateMails instead of being dropped, so that they can return if the clock is set back. At login
 * the client learns whether something unread is waiting.
 */
#include "sandbox/account/Mailbox.h"

#include "engine/base/Describe.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/LoginState.h"
#include "sandbox/account/Words.h"
#include "sandbox/player/ClockCheck.h"
#include "sandbox/player/Moments.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/IndicatorData.h"
#include "state/hero/HeroData.h"
#include "state/social/UserChatData.h"

struct LateMails : Record {
    std::vector<Ptr<MailData>> all;
};
DESCRIBE(LateMails, all)

static constexpr int MAIL_LIFETIME = 30 * A_DAY;

// A mail is over in the very second of its ExpireTime, not one later.
static bool IsMailOver(const Ptr<MailData>& mail) {
    return mail->ExpireTime <= Now();
}

std::vector<Ptr<MailData>>& Mails(Account& player) {
    return player.Part<MailDatas>().Datas;
}
const std::vector<Ptr<MailData>>& Mails(const Account& player) {
    return player.Part<MailDatas>().Datas;
}

MailData& SendMail(Account& player, const std::string& text, int itemID, int amount) {
    // The reference points to the mail itself and not into the vector, so it survives later growth
    // of the list.
    MailData& mail = *Mails(player).emplace_back(New<MailData>());
    mail.MailSN = NewSerial(player);
    // Item 0 means no gift: the mail is NORMAL and its amount 0, although the parameter defaults
    // to 1.
    mail.MailType = itemID ? _tagMAILTYPE::GIFT : _tagMAILTYPE::NORMAL;
    mail.ItemID = itemID;
    mail.ItemAmount = itemID ? amount : 0;
    mail.SenderName = Words(player, "Tarrowind", "타로윈드");
    mail.Context = text;
    mail.SendDate = Now();
    mail.ExpireTime = Now() + MAIL_LIFETIME;
    return mail;
}

MailData& SendMail(Account& player, const OtherPlayer& sender, const std::string& text, int itemID,
                   int amount) {
    // The plain version fills everything in first; the sender's name then replaces that of the
    // game.
    MailData& mail = SendMail(player, text, itemID, amount);
    mail.SenderCSN = sender.CSN;
    mail.SenderName = sender.name;
    mail.SenderHeroID = sender.Heroes()->GetBeginData()->HeroID;
    return mail;
}

ON(CATCH_UP, Mailbox) {
    SetAsideOver(Mails(player), player.Part<LateMails>().all, IsMailOver);
}

ON(CLOCK_SET_BACK, Mailbox) {
    auto& mails = Mails(player);
    TakeBackFromOver(mails, player.Part<LateMails>().all, IsMailOver);
    // Returned mails may stand anywhere, and sorting by serial restores the order that Mails
    // promises.
    std::ranges::sort(mails, {}, &MailData::MailSN);
    // What came while the clock was behind has not had its time.
    if (ClockWasSetBackBy(player) <= 0)
        for (auto& mail : mails)
            if (IsMailOver(mail)) mail->ExpireTime = Now() + MAIL_LIFETIME;
}

AT_LOGIN(Mailbox) {
    auto& blocks = player.Part<ChatUserBlockDatas>();
    // Despite its name, this field gets 1 or 0: whether there is an unread mail from somebody who
    // is not blocked.
    login.sIndicatorData->MailCount = std::ranges::any_of(
        Mails(player), [&](auto& mail) { return !mail->ReadMail && !mail->IsFromBlocked(blocks); });
}
