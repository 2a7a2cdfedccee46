#pragma once
class Account;

/// Plays an empty account for three weeks, in a moment: some battles each evening, by the servers' own
/// answers. So it holds what somebody has by then who pays nothing and looks in every day.
void LiveForWeeks(Account& player);
