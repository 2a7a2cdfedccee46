#pragma once

class Account;
struct HeroData;

/// After the runes of a hero have changed or grown: counts for the quests that ask for a full set of good
/// ones.
void CountWornRunes(Account& player, const HeroData& hero);
