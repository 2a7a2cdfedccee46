/*
 * Raises the star bound by one per category: with firstStars 2, a result of 3 stars counts for the
 * first two.
 */
#include "util/quest/StarQuests.h"

#include "net/requests/quest/QuestCounters.h"

void AddStarQuests(int stars, int firstStars, std::initializer_list<_tagQUESTCATEGORY> categories, int value0,
                   int count) {
    int needed = firstStars;
    for (auto category : categories)
        if (stars >= needed++) NetworkManager::AddQuestValueData(category, value0, 0, 0, count);
}
