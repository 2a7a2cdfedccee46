#pragma once

class Account;

bool ReadsKorean(const Account& player);
/// That of the two which the player reads. Other languages get the English one.
const char* Words(const Account& player, const char* english, const char* korean);
