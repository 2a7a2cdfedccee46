#pragma once
#include <string_view>

class Account;

/// "new" has no character yet. "ordinary" has played for three weeks, and has what that brings. "advanced"
/// has played for months: a hundred heroes, three hundred runes, the adventure behind it, a guild, mail, no
/// lesson left; and what features add `ON(ADVANCED_SAMPLE, …)`.
bool IsSample(std::string_view name);
/// In place of all that the account holds. Its mails and its guild speak `language`, and so will the client
/// that logs in.
void MakeSample(Account& player, std::string_view name, int language);
