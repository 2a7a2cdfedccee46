#pragma once

#include "engine/base/Ptr.h"

class Account;
struct HeroData;
struct InventoryData;
struct RuneData;

Ptr<InventoryData> OwnRuneInBag(Account& player, int serial);  // the account's own stack; refuses any other
Ptr<RuneData> WornRune(const HeroData& hero, int serial);      // empty when it wears no such one

/// After the runes of a hero have changed or grown: counts for the quests that ask for a full set of good
/// ones.
void CountWornRunes(Account& player, const HeroData& hero);
