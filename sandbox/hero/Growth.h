#pragma once

class Account;
struct HeroData;

/// Counts for the quests that the hero has risen to its level.
void CountLevels(Account& player, const HeroData& hero);
