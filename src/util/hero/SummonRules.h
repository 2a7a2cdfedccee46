#pragma once
#include <vector>

#include "data/hero/DataHero_DrawRate.h"
#include "data/main/heroes/DataMain_DrawStructure.h"
#include "data/quest/DataQuest_Achievement.h"
#include "data/quest/QuestCategory.h"
#include "state/shop/HeroDrawData.h"

struct HeroDatas;

/// What summons yield, and what many of them earn. The player reads these rates, and the servers draw by
/// them.
namespace SummonRules {

using Summon = DataMain_DrawStructure::Row;
inline constexpr int MOST_AT_ONCE = 10;

bool IsHeroSummon(const Summon& summon);  // it is on sale, and gives no runes
bool IsPickUp(const Summon& summon);      // it features a hero while its event runs
/// What one summoned hero counts for: categories of quests, each with what it is about.
std::vector<std::pair<_tagQUESTCATEGORY, int>> CountsOf(int heroID);
/// A summon of the monthly choice is used up only by a hero of five stars.
bool UsesUpMonthlyChoice(int drawID, const HeroDatas& summoned);
bool MayBeFree(int drawID);  // the monthly choice counts those of its month in the place of the free ones

// Rates

struct GradeLine {
    DataHero_DrawRate::Row rate;
    float percent = 0;
    std::vector<int> heroes;  // all equally likely
};

int RateTypeOf(const Summon& summon);  // as its rotation stands now
std::vector<GradeLine> LinesOf(int rateType);
std::vector<int> HeroesOf(int rateType);  // of all its lines

// The spirit summon

using Spirits = HeroDrawChoiceSpiritGachaData;
bool IsComplete(const Spirits& choice);
int ResetCost(const Spirits& choice, int now);  // crystals
/// The lines of any summon; above three stars the spirit summon yields only the chosen heroes.
std::vector<GradeLine> LinesOf(const Summon& summon, const Spirits& choice);

/// The lines as they are for a player with these heroes: the novice summon brings somebody new while it can,
/// as two of a kind cannot fight side by side.
std::vector<GradeLine> LinesFor(const HeroDatas& owned, const Summon& summon,
                                const std::vector<GradeLine>& lines);

// The item summon

/// Its groups of drops. That of the runes and gems names those of the first set; they come of the chosen one.
inline constexpr int RUNE_REWARD_GROUP = 10001, NORMAL_REWARD_GROUP = 11000, RARE_REWARD_GROUP = 12000;
int FreeItemSummonsLeft(const HeroDrawResetDatas& uses, int now);  // this week
bool IsRareItem(int itemID, int amount);

// Mileage

/// Summons that share one counter, and earn a reward each time it has grown by `period`.
struct Mileage {
    int commonID = 0;  // 0: the summon has none
    int period = 0, rewardItem = 0, rewardAmount = 1;
    int shownItem = 0;  // the scroll whose heroes the player may look at
};
Mileage MileageOf(int drawID);

/// Summons for crystals count as a quest does, through milestones that begin anew after the last.
DataQuest_Achievement::Quest CrystalMilestone(int flow);
/// After `counter` has grown by `summoned`: the milestone that it has passed, if any; wraps it round.
DataQuest_Achievement::Quest PassCrystalMilestone(int& counter, int summoned);

}  // namespace SummonRules
