#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_Forbiddenmsg.h"
#include "engine/base/Utf.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/item/Goods.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/MailData.h"
#include "state/hero/HeroData.h"

ANSWER(CI_MailList, PLAIN) {
    [[maybe_unused]] int platform = request.Decode4();
    reply << player.Part<MailDatas>() << request.Decode4();
}

ANSWER(CI_MailRead, RESULT) {
    int type = request.Decode4();
    for (auto& mail : Mails(player))
        if (mail->MailType == type) mail->ReadMail = 1;
}

static Ptr<MailData> TakeOutMail(Account& player, int serial) {
    Ptr<MailData> mail = Need(player.Part<MailDatas>().GetData(serial));
    std::erase(Mails(player), mail);
    return mail;
}

ANSWER(CI_MailDelete, RESULT) {
    Ptr<MailData> mail = TakeOutMail(player, request.Decode4());
    Need(mail->MailType == _tagMAILTYPE::NORMAL);  // no gift is thrown away
    reply << mail->MailSN;
}

ANSWER(CI_MailTakeGift, RESULT) {
    Ptr<MailData> mail = TakeOutMail(player, request.Decode4());
    reply << mail->MailSN << mail->ItemID;
    GrantGoods(player, mail->ItemID, mail->ItemAmount, reply);
}

/// What finds no room stays in the mailbox.
ANSWER(CI_MailTakeGiftAll, RESULT) {
    Gains gains;
    std::vector<int> taken;
    for (Ptr<MailData> mail : std::vector(Mails(player))) {
        if (!mail->ComesWithAllGifts() || !HasRoomFor(player, mail->ItemID, mail->ItemAmount)) continue;
        gains += Grant(player, mail->ItemID, mail->ItemAmount);
        taken.push_back(TakeOutMail(player, mail->MailSN)->MailSN);
    }
    Need(!taken.empty(), Refusal::NO_ROOM);
    reply << gains.list << taken;
}

ANSWER(CI_MailTakeFriendPointAll, RESULT) {
    int points = 0;
    for (Ptr<MailData> mail : std::vector(Mails(player)))
        if (mail->MailType == _tagMAILTYPE::FRIENDPOINT)
            points += TakeOutMail(player, mail->MailSN)->ItemAmount;
    reply << Grant(player, _tagITEMID::FRIENDPOINT, Need(points)).Item();
}

/// Whoever is written to answers.
ANSWER(CI_MailWrite, RESULT) {
    constexpr int NOBODY_OF_THAT_NAME = 99201;
    [[maybe_unused]] std::string claimedSender = request.DecodeStr();
    std::string recipient = request.DecodeStr(), text = request.DecodeStr();
    Need(!text.empty() && static_cast<int>(Utf16Length(text)) <= MailData::LONGEST_TEXT &&
         DataMain_Forbiddenmsg::GetForbiddenid(text).empty());
    auto other = std::ranges::find(OtherPlayers(), recipient, &OtherPlayer::name);
    Need(other != OtherPlayers().end(), NOBODY_OF_THAT_NAME);
    SendMail(player, *other, "Good to hear from you, " + Character(player).Name + ". See you on the road!");
}

ON(ADVANCED_SAMPLE, Mail) {
    using namespace _tagITEMID;
    constexpr int HERO_CARD = 31103, GREAT_RUNE = 561014;
    auto others = OtherPlayers();
    SendMail(player, "A traveller asks to join your company.", HERO_CARD);
    SendMail(player, others[9], "Your share of what we found in the rift.", SILVER, 45'000).ExpireTime =
        Now() + 5 * AN_HOUR + 1800;
    SendMail(player, others[11], "It suits your paladin better than mine.", GREAT_RUNE).ExpireTime -=
        27 * A_DAY;
    SendMail(player, others[14], "For luck at the altar.", _tagITEMID::SUMMON_SCROLL, 2).ExpireTime -=
        18 * A_DAY;
    for (const OtherPlayer& sender : others.subspan(9, 6))
        SendMail(player, sender, "Thank you for the help!", FRIENDPOINT, 10).MailType =
            _tagMAILTYPE::FRIENDPOINT;
    SendMail(player, others[9],
             "We march at dawn. Bring your healers, they have a lich in the second tower.");
    SendMail(player, others[3], "That was a fine duel. Once more tomorrow?");
}
