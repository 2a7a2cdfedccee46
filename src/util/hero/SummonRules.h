#pragma once
#include <vector>

#include "data/hero/DataHero_DrawRate.h"
#include "data/main/DataMain_DrawStructure.h"
#include "data/quest/QuestCategory.h"
#include "state/shop/HeroDrawData.h"

/// What a summon of heroes yields. The player reads these rates, and the servers draw by them.
namespace SummonRules {

using Summon = DataMain_DrawStructure::Row;
inline constexpr int MOST_AT_ONCE = 10;

struct GradeLine {
    DataHero_DrawRate::Row rate;
    float percent = 0;
    std::vector<int> heroes;  // all equally likely
};

using Spirits = HeroDrawChoiceSpiritGachaData;
bool IsComplete(const Spirits& choice);
int ResetCost(const Spirits& choice, int now);  // crystals

/// As its rotation stands now. Above three stars the spirit summon yields only the chosen heroes.
std::vector<GradeLine> LinesOf(const Summon& summon, const Spirits& choice);
/// Whether it gives heroes and is not the monthly choice.
bool IsHeroSummon(const Summon& summon);
/// What one summoned hero counts for: categories of quests, each with what it is about.
std::vector<std::pair<_tagQUESTCATEGORY, int>> CountsOf(int heroID);

}  // namespace SummonRules
