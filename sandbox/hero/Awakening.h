#pragma once
#include <initializer_list>

#include "data/quest/QuestCategory.h"

class Account;
struct HeroData;

// What happens to a hero once it is paid for, by an item or otherwise. Both count for the quests.

/// Refuses one that is awake.
void Awaken(Account& player, HeroData& hero);
/// To so many stars, at the first level. Refuses one that has them.
void Promote(Account& player, HeroData& hero, int stars);

/// Counts each category that so many stars reach: the first asks for `firstStars`, each next for one more.
void CountByStars(Account& player, int stars, int firstStars,
                  std::initializer_list<_tagQUESTCATEGORY> categories, int count = 1);
