#pragma once

class Account;
struct HeroData;

// What happens to a hero once it is paid for, by an item or otherwise. Both count for the quests.

/// Refuses one that is awake.
void Awaken(Account& player, HeroData& hero);
/// To so many stars, at the first level. Refuses one that has them.
void Promote(Account& player, HeroData& hero, int stars);
