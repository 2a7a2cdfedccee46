/*
 * Lists the quest deeds that arena points or an arena win count towards. Both functions only build
 * and return a list, without changing the quests themselves.
 */
#include "util/arena/ArenaDeeds.h"

#include <set>

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/AreaModeType.h"
#include "state/arena/ArenaMatchUserData.h"
#include "state/stage/BattleResultData.h"

CountedDeeds DeedsOfArenaPoints(int points) {
    using enum _tagQUESTCATEGORY;
    constexpr int LOWEST = 1100, STEP = 100;
    CountedDeeds deeds;
    // The threshold rises by STEP with each category, so the list must stay in ascending order
    // without gaps. 1250 points yield the deeds for 1100 and 1200.
    for (int least = LOWEST;
         auto category : {PVP_WEEKSCORE_1100, PVP_WEEKSCORE_1200, PVP_WEEKSCORE_1300, PVP_WEEKSCORE_1400,
                          PVP_WEEKSCORE_1500, PVP_WEEKSCORE_1600, PVP_WEEKSCORE_1700, PVP_WEEKSCORE_1800,
                          PVP_WEEKSCORE_1900, PVP_WEEKSCORE_2000}) {
        if (points >= least) deeds.push_back({{category}, 1, true});
        least += STEP;
    }
    return deeds;
}

CountedDeeds DeedsOfArenaWin(const BattleResultData& result, const HeroDatas& team,
                             const ArenaMatchUserData& opponent) {
    using enum _tagQUESTCATEGORY;
    constexpr int ARENA = static_cast<int>(AreaModeType::PVPDungeon), KINDS = 5, HARDEST = 3;
    CountedDeeds deeds{{{PVP_WIN_TOTAL}}, {{PVP_WIN_CONTINUE}}};
    if (opponent.nIsNPC >= 1) deeds.push_back({{PVP_WIN_RIVAL}});
    if (opponent.nRewardArenaStar >= 1 && opponent.nRewardArenaStar <= HARDEST)
        deeds.push_back({{PVP_GRADE_WIN_TOTAL, opponent.nRewardArenaStar}});
    // A unit with nHSN below 1, or one that began with no HP, does not count as fallen.
    auto hasFallen = [](auto& unit) { return unit->nHSN >= 1 && unit->nStartHP >= 1 && unit->nEndHP == 0; };
    if (std::ranges::none_of(result.aMyHeroData->aUnitDatas, hasFallen))
        deeds.push_back({{ARENA_WIN_ALL_ALIVE, ARENA}});

    std::set<int> classes, elements;
    // A hero without a row in the table adds neither class nor element.
    for (auto& [hsn, hero] : team.Datas)
        if (auto row = FindRowOf<DataHero_HeroBase>(hero->HeroID)) {
            classes.insert(row->excelData.classtype);
            elements.insert(row->excelData.elenemt);
        }

    // Their categories follow each other: each pair of classes, then without each class, without each
    // element.
    int category = static_cast<int>(ARENA_WIN_WITH_GUARDIAN_FIGHTER);
    // Moves on even when nothing is counted; otherwise the later categories would shift.
    auto countNextIf = [&](bool isSo) {
        if (isSo) deeds.push_back({{static_cast<_tagQUESTCATEGORY>(category), ARENA}});
        category++;
    };
    // Ten pairs come first: classes 1 and 2 at offset 0, 2 and 3 at offset 4. The absent classes
    // follow from offset 10, the absent elements from 15. The enum must keep these twenty in that
    // order.
    for (int one = 1; one <= KINDS; one++)
        for (int other = one + 1; other <= KINDS; other++)
            countNextIf(classes.contains(one) && classes.contains(other));
    for (const std::set<int>* present : {&classes, &elements})
        for (int kind = 1; kind <= KINDS; kind++) countNextIf(!present->contains(kind));
    return deeds;
}
