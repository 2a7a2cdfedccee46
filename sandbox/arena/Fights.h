#pragma once

class Account;

/// An attack that was begun and whose end never came counts as lost.
void LoseUnreportedFight(Account& player);
