/*
 * Turns a boss raid's result, or a won or lost guild dungeon stage, into counted deeds for the
 * quests. Both functions start from the stage's row. The raid also needs the area's row, and draws
 * on the score, the boss's element and the light and dark heroes of the team.
 */
#include "util/stage/RaidDeeds.h"

#include "data/RowOf.h"
#include "data/hero/DataHero_HeroBase.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "state/hero/HeroData.h"
#include "state/stage/BossRaidData.h"

static int HeroesOfElement(const HeroDatas& team, DataHero_HeroBase::eHeroElement element) {
    int count = 0;
    for (auto& [hsn, hero] : team.Datas)
        if (auto row = FindRowOf<DataHero_HeroBase>(hero->HeroID))
            count += row->excelData.elenemt == static_cast<int>(element);
    return count;
}

CountedDeeds DeedsOfBossRaid(int nStageIndex, const BossRaidResultData& raid, const HeroDatas& team) {
    using enum _tagQUESTCATEGORY;
    using enum DataHero_HeroBase::eHeroElement;
    auto stage = FindRowOf<DataStage_StageBase>(nStageIndex);
    auto area = AreaOfStage(stage);
    if (!area) return {};
    int mode = area->excelData.mode, place = area->excelData.area_index, score = raid.nDungeonScore;
    // One entry is listed under the mode and again under the place, so that a quest can ask for
    // either.
    CountedDeeds deeds{{{BOSSRAID_ENTER_TOTAL, mode}}, {{BOSSRAID_ENTER_TOTAL, 0, place}}};

    if (int element = raid.nDungeonElement;
        element >= static_cast<int>(WATER) && element <= static_cast<int>(DARK)) {
        // This relies on WATER being 1 and on the categories following the order of the elements:
        // element 3 gives the category two after water's.
        auto ofElement = [=](_tagQUESTCATEGORY ofWater) {
            return static_cast<_tagQUESTCATEGORY>(static_cast<int>(ofWater) + element - 1);
        };
        deeds.push_back({{ofElement(BOSSRAID_WATER_ENTER)}});
        deeds.push_back({{ofElement(BOSSRAID_WATER_SCORE)}, score, true});
    }
    for (auto [element, category] :
         {std::pair(LIGHT, BOSSRAID_LIGHT_HERO_SCORE), std::pair(DARK, BOSSRAID_DARK_HERO_SCORE)})
        if (int heroes = HeroesOfElement(team, element)) {
            // The number of heroes is part of the deed itself, while the score is its count,
            // marked as a level.
            deeds.push_back({{category, mode, 0, 1, heroes}, score, true});
            deeds.push_back({{category, 0, place, 1, heroes}, score, true});
        }
    return deeds;
}

CountedDeeds DeedsOfGuildDungeon(int nStageIndex) {
    using enum _tagQUESTCATEGORY;
    auto stage = FindRowOf<DataStage_StageBase>(nStageIndex);
    if (!stage) return {};
    return {{{GUILDSUBJUGATION_WIN_TOTAL}}, {{GUILDSUBJUGATION_WIN_STAGE, stage->excelData.area}}};
}
