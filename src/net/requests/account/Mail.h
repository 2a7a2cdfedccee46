#pragma once
#include <string>

#include "state/Stored.h"

/// What opens when the list of mails has come.
namespace MailListFor {
inline constexpr int MAILBOX = 0, BUYING_AP = 1, MAILBOX_AT_HOME = 2;
}

namespace NetworkManager {

/// `nReqeustAPList` is a `MailListFor`. On a new day, that day's data is asked for in place of the mailbox.
void SendMailList(int nReqeustAPList);
void SendReadMail(int nType);  // all of that `_tagMAILTYPE`
/// The mail leaves the list, and the reply is announced, when the popup with its gift has opened.
void SendPacket_MailTakeGift(int MailSN);
void SendPacket_MailTakeGiftAll();  // which of them, the server says
void SendPacket_MailTakeFriendPointAll();
void SendPacket_MailDelete(int MailSN);
void SendPacket_MailWrite(const std::string& recipient, const std::string& text);

/// The last letter, until the server has taken it: nobody should have to write a refused one again.
struct Letter {
    std::string recipient, text;
};
extern UserValue<Letter> unsentLetter;

}  // namespace NetworkManager
