#pragma once
#include <initializer_list>

#include "data/quest/QuestCategory.h"

/// Counts for a row of quests that ask for "at least so many stars": the first of `categories` takes
/// `firstStars`, each further one a star more.
void AddStarQuests(int stars, int firstStars, std::initializer_list<_tagQUESTCATEGORY> categories,
                   int value0 = 0, int count = 1);
