/*
 * Measures the quests of a hero collection against the player's book and claim record. Progress
 * sums over the collection's heroes, IsReached compares that sum with the quest's threshold, and
 * HasClaims looks for a quest that is reached but not yet claimed.
 */
#include "util/hero/Collections.h"

#include "state/hero/HeroBookData.h"
#include "state/quest/HeroCollectionQuestData.h"

namespace Collections {

int Progress(const Collection& collection, int quest, const HeroBookDatas& book) {
    int sum = 0;
    for (int heroID : collection.listHeroID)
        if (auto best = DataAt(book.Datas, heroID)) {
            // The order must match Kind, which is the index. Heroes of levels 30 and 40 give 70
            // for either level quest; negative values count as 0.
            const int byKind[] = {1, best->Awaken > 0, best->HighLevel, best->SkillUpCount};
            sum += std::max(byKind[KindOf(quest)], 0);
        }
    return sum;
}

bool IsReached(const Collection& collection, int quest, const HeroBookDatas& book) {
    return Progress(collection, quest, book) >=
           collection.listConditionalValue.at(static_cast<size_t>(quest));
}

bool IsClaimed(const Collection& collection, int quest, const HeroCollectionQuestDatas& claims) {
    auto claimed = DataAt(claims.Datas, collection.excelData.CollectionID);
    // No record means that nothing of the collection was claimed.
    return claimed && claimed->aComplete.at(static_cast<size_t>(quest)) > 0;
}

bool HasClaims(const Collection& collection, const HeroBookDatas& book,
               const HeroCollectionQuestDatas& claims) {
    for (int quest = 0; quest < QUESTS; ++quest)
        if (!IsClaimed(collection, quest, claims) && IsReached(collection, quest, book)) return true;
    return false;
}

}  // namespace Collections
