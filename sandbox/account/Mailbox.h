#pragma once
#include "state/account/MailData.h"

class Account;

/// The player's mails, oldest first.
std::vector<Ptr<MailData>>& Mails(Account& player);
const std::vector<Ptr<MailData>>& Mails(const Account& player);

/// A mail of the game, with a gift or without; it is there for thirty days. What an operator sends by hand,
/// and must be taken singly, the caller marks with `SendGM`.
MailData& SendMail(Account& player, const std::string& text, int itemID = 0, int amount = 1);
/// The same from another player.
MailData& SendMail(Account& player, const struct OtherPlayer& sender, const std::string& text, int itemID = 0,
                   int amount = 1);
