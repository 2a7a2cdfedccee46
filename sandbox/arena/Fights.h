#pragma once

class Account;

/// An attack that was begun and whose end never came counts as lost, unless its season is over.
void LoseUnreportedFight(Account& player);
