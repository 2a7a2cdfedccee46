/*
 * Builds the defence deck slot by slot from the winning deck, in two passes: first the player's
 * own heroes, then substitutes for the borrowed ones.
 */
#include "util/arena/FirstDefence.h"

#include <set>

#include "state/Defaults.h"
#include "util/hero/HeroChecks.h"

Ptr<DeckData> FirstArenaDefence(const DeckData& winners, const OrderedMap<int, Ptr<HeroData>>& heroes) {
    constexpr size_t DEFENDERS = 4;
    auto defence = New<DeckData>();
    defence->nKey = _tagDEFAULT::ARENA_DEFENSE_DECK_INDEX;
    std::set<int> kinds;
    for (size_t slot = 0; slot < DEFENDERS; ++slot)
        if (auto own = winners.aSlotHero[slot].nFriendCSN < 1
                           ? DataAt(heroes, winners.aSlotHero[slot].nSlotHSN)
                           : nullptr) {
            defence->aSlotHero[slot].nSlotHSN = own->HSN;
            kinds.insert(own->HeroID);
        }
    // This waits until `kinds` holds the own heroes of all four slots; otherwise a substitute for
    // slot 0 could have the same HeroID as the hero in slot 2.
    for (size_t slot = 0; slot < DEFENDERS; ++slot) {
        if (winners.aSlotHero[slot].nFriendCSN < 1) continue;
        Ptr<HeroData> best;
        // On equal levels the first in the map's order stays.
        for (auto& [serial, hero] : heroes)
            if (!kinds.contains(hero->HeroID) && !UtilFunction::IsExceptionHero(hero->HeroID) &&
                hero->RequestMissionStatus == 0 && (!best || hero->Level > best->Level))
                best = hero;
        if (!best) continue;
        defence->aSlotHero[slot].nSlotHSN = best->HSN;
        kinds.insert(best->HeroID);
    }
    return defence;
}
