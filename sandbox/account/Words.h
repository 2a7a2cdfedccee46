#pragma once

class Account;

struct Phrase {
    const char *english, *korean;
};

bool ReadsKorean(const Account& player);
/// That of the two which the player reads. Other languages get the English one.
const char* Words(const Account& player, const char* english, const char* korean);
const char* Words(const Account& player, const Phrase& phrase);
