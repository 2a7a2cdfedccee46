#pragma once

class Account;

/// Another player lends a hero once a day: refuses the second time.
void UseHelper(Account& player, int csn);
