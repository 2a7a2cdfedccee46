#pragma once
#include "data/main/heroes/DataMain_CollectionQuest.h"
#include "state/hero/HeroAccountStat.h"

struct HeroBookDatas;
struct HeroCollectionQuestDatas;

/// The quests of the collections of the hero book. Both sides go by these rules.
namespace Collections {

using Collection = DataMain_CollectionQuest::groupData;

enum _tagCollectionQuestType { GET, AWAKEN, LEVEL_1, LEVEL_2, SKILL_UP_1, SKILL_UP_2 };
inline constexpr int QUESTS = SKILL_UP_2 + 1;

/// What a quest adds up over the heroes of its collection.
enum Kind { OWNED, AWAKENED, LEVELS, SKILL_UPS };
constexpr Kind KindOf(int quest) {
    return quest >= SKILL_UP_1 ? SKILL_UPS : quest >= LEVEL_1 ? LEVELS : quest == AWAKEN ? AWAKENED : OWNED;
}

int Progress(const Collection& collection, int quest, const HeroBookDatas& book);
bool IsReached(const Collection& collection, int quest, const HeroBookDatas& book);
bool IsClaimed(const Collection& collection, int quest, const HeroCollectionQuestDatas& claims);
bool HasClaims(const Collection& collection, const HeroBookDatas& book,
               const HeroCollectionQuestDatas& claims);

/// What a quest's second reward adds to, by the `system_efx` of its item.
inline constexpr struct {
    const char* effect;
    int HeroAccountStat::* stat;
    int text;  // with the sum
} BONUSES[] = {
    {"H_maxhp_up_add", &HeroAccountStat::nAccountHP, 22380},
    {"H_atk_up_add", &HeroAccountStat::nAccountAtk, 22378},
    {"H_def_up_add", &HeroAccountStat::nAccountDef, 22379},
    {"H_spd_up_add", &HeroAccountStat::nAccountSpeed, 22381},
    {"H_cri_dmg_up_add", &HeroAccountStat::nAccountCriticalDamage, 22382},
};

}  // namespace Collections
