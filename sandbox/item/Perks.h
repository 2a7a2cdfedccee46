#pragma once

class Account;

// What boosters, cards and deliveries do for the player who has them.

/// What a stage gives, with what boosters and events add.
int BoostedExp(const Account& player, int exp);
int BoostedSilver(const Account& player, int silver);

/// Each delivery sends a day's share, and has a day less. The client takes the day off when it is told of a
/// new one, so this waits until then: after the pre-login has brought the items.
void SpendPackageDay(Account& player);
