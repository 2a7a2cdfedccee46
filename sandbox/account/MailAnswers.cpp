/*
 * Lists, marks, deletes and empties the player's mails, and answers those the player writes.
 * Whatever leaves the mailbox goes through TakeOutMail, which looks a mail up by serial and erases
 * it. The requests that take many at once walk over a copy of the list, because TakeOutMail
 * shortens the original under them. The sample at the end fills a mailbox with one mail of each
 * sort.
 */
#include "data/item/DataItem_Item.h"
#include "data/item/ItemID.h"
#include "data/main/DataMain_Forbiddenmsg.h"
#include "engine/base/Format.h"
#include "engine/base/Utf.h"
#include "sandbox/account/Character.h"
#include "sandbox/account/Mailbox.h"
#include "sandbox/account/Words.h"
#include "sandbox/item/Goods.h"
#include "sandbox/player/Moments.h"
#include "sandbox/server/Answer.h"
#include "sandbox/world/Now.h"
#include "sandbox/world/OtherPlayers.h"
#include "state/account/MailData.h"
#include "state/hero/HeroData.h"

ANSWER(CI_MailList, PLAIN) {
    // Unused, but it has to be read to reach the number behind it, which is echoed after the
    // mails.
    [[maybe_unused]] int platform = request.Decode4();
    reply << player.Part<MailDatas>() << request.Decode4();
}

ANSWER(CI_MailRead, RESULT) {
    int type = request.Decode4();
    // Marks all mails of the given type at once, not a single one.
    for (auto& mail : Mails(player))
        if (mail->MailType == type) mail->ReadMail = 1;
}

static Ptr<MailData> TakeOutMail(Account& player, int serial) {
    // An unknown serial is refused here. The local pointer keeps the mail alive once the list has
    // let go of it, so callers can still read its fields.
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

/// What finds no room stays in the mailbox. Equal items come as one: a month's letters bring many.
ANSWER(CI_MailTakeGiftAll, RESULT) {
    Gains gains;
    std::vector<int> taken;
    // Room is tested anew for each mail, after the gifts before it were granted, so an early gift
    // can use up the space of a later one. The copied list holds its own pointers and stays valid
    // while mails are taken out.
    for (Ptr<MailData> mail : std::vector(Mails(player))) {
        if (!mail->ComesWithAllGifts() || !HasRoomFor(player, mail->ItemID, mail->ItemAmount)) continue;
        gains += Grant(player, mail->ItemID, mail->ItemAmount);
        taken.push_back(TakeOutMail(player, mail->MailSN)->MailSN);
    }
    // This also refuses when no mail was fit for collecting, not just when space ran out.
    Need(!taken.empty(), Refusal::NO_ROOM);
    ListInventoryDatas sums;
    sums.DictionaryToList(gains.Items());
    reply << sums << taken;
}

ANSWER(CI_MailTakeFriendPointAll, RESULT) {
    int points = 0;
    for (Ptr<MailData> mail : std::vector(Mails(player)))
        if (mail->MailType == _tagMAILTYPE::FRIENDPOINT)
            points += TakeOutMail(player, mail->MailSN)->ItemAmount;
    // Need passes the sum on and refuses zero, so a mailbox without such mails gets no empty
    // grant. Six mails of 10 arrive as one grant of 60.
    reply << Grant(player, _tagITEMID::FRIENDPOINT, Need(points)).Item();
}

/// Whoever is written to answers.
ANSWER(CI_MailWrite, RESULT) {
    constexpr int NOBODY_OF_THAT_NAME = 99201;
    // Read only to keep the place in the request; the sender is taken from the account.
    [[maybe_unused]] std::string claimedSender = request.DecodeStr();
    std::string recipient = request.DecodeStr(), text = request.DecodeStr();
    // Length counts UTF-16 units, not bytes, so Korean text is not cut short by its longer UTF-8
    // form.
    Need(!text.empty() && static_cast<int>(Utf16Length(text)) <= MailData::LONGEST_TEXT &&
         DataMain_Forbiddenmsg::GetForbiddenid(text).empty());
    auto other = std::ranges::find(OtherPlayers(), recipient, &OtherPlayer::name);
    Need(other != OtherPlayers().end(), NOBODY_OF_THAT_NAME);
    // The player's text is not kept. What arrives is a fixed answer from the recipient, with the
    // player's name in place of {0}.
    SendMail(player, *other,
             Format(Words(player, "Good to hear from you, {0}. See you on the road!",
                          "{0} 님, 소식 반가워요. 길에서 만나요!"),
                    Character(player).Name));
}

// The indices below reach 14, so there must be at least fifteen other players.
ON(ADVANCED_SAMPLE, Mail) {
    using namespace _tagITEMID;
    constexpr int HERO_CARD = 31103, GREAT_RUNE = 561014;
    auto others = OtherPlayers();
    SendMail(player,
             Words(player, "A traveller asks to join your company.", "한 여행자가 일행이 되고 싶어 합니다."),
             HERO_CARD);
    // SendMail returns the stored mail with thirty days to live; the assignment behind the call
    // replaces that with five and a half hours.
    SendMail(player, others[9],
             Words(player, "Your share of what we found in the rift.", "균열에서 얻은 당신의 몫입니다."),
             SILVER, 45'000)
        .ExpireTime = Now() + 5 * AN_HOUR + 1800;
    // Thirty days less 27 leave three; the scroll below is left twelve.
    SendMail(player, others[11],
             Words(player, "It suits your paladin better than mine.",
                   "제 성기사보다 당신의 성기사에게 더 어울려요."),
             GREAT_RUNE)
        .ExpireTime -= 27 * A_DAY;
    SendMail(player, others[14], Words(player, "For luck at the altar.", "제단에서 행운이 있기를."),
             _tagITEMID::SUMMON_SCROLL, 2)
        .ExpireTime -= 18 * A_DAY;
    // SendMail makes any mail with an item a GIFT, so the type is changed afterwards for
    // CI_MailTakeFriendPointAll to find it.
    for (const OtherPlayer& sender : others.subspan(9, 6))
        SendMail(player, sender, Words(player, "Thank you for the help!", "도와주셔서 감사합니다!"),
                 FRIENDPOINT, 10)
            .MailType = _tagMAILTYPE::FRIENDPOINT;
    SendMail(player, others[9],
             Words(player, "We march at dawn. Bring your healers, they have a lich in the second tower.",
                   "새벽에 출발합니다. 두 번째 탑에 리치가 있으니 치유사를 데려오세요."));
    SendMail(
        player, others[3],
        Words(player, "That was a fine duel. Once more tomorrow?", "멋진 결투였어요. 내일 한 번 더 어때요?"));
}
