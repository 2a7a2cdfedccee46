#pragma once

class Account;

/// After a won battle: every so many, the matching game is to be played before the next.
void CountWinForMatchingGame(Account& player);
