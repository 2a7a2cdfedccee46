#pragma once

class Account;

/// Whether that is the hero whom the player has chosen to raise in the running New Year's event.
bool IsEventHero(Account& player, int hsn);
