/*
 * Registers the raid bosses and works out which one a stage has now and which comes next. What the
 * server last reported through GuildRaidBosses goes first; where that gives no usable row, the
 * lowest level of the kind is taken.
 */
#include "data/guildbossraid/DataGuildbossraid_Guildbossraid_Boss.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuildbossraid_Guildbossraid_Boss, index, type, level, heroid, empower, score_ratio,
         attack_reward, attack_reward_amount, strike_reward, strike_reward_amount, damage_reward,
         damage_reward_amount, damage_reward_min_amount)
}

TABLE(DataGuildbossraid_Guildbossraid_Boss)
    .Key("index")
    .KeysFromOne()
    .FollowsLanguage()
    .Refers("heroid", "DataHero_HeroBase")
    .Refers("attack_reward, strike_reward, damage_reward", "DataItem_Item");

using Boss = DataGuildbossraid_Guildbossraid_Boss;

// Kinds run from 1 to 10 and repeat every ten stages: stage 20 gives 1, stage 23 gives 4 and stage
// 29 gives 10.
static int KindOn(int stage) {
    return stage % 10 + 1;
}

Boss::Found Boss::GetResource(int id, int nType) {
    Found boss = GetResource(id);
    return boss && boss->excelData.type == nType ? boss : nullptr;
}

// Levels are compared, so the order of rows does not matter, except that the earlier of two equal
// levels is kept. Empty when the kind has no boss.
Boss::Found Boss::GetResourceFirstData(int nType) {
    Found first;
    for (auto& boss : GetResEnumerator())
        if (boss.excelData.type == nType && (!first || boss.excelData.level < first->excelData.level))
            first = &boss;
    return first;
}

Boss::Found Boss::GetResourceLastData(int nType) {
    Found last;
    for (auto& boss : GetResEnumerator())
        if (boss.excelData.type == nType && (!last || boss.excelData.level > last->excelData.level))
            last = &boss;
    return last;
}

// The reported row is taken as it is, without comparing its kind to the stage's. A reported index
// that is not in the table is passed over.
Boss::Found Boss::GetCurResourceDataByStageIndex(int nStageIndex) {
    for (auto& [stage, index] : GuildRaidBosses())
        if (stage == nStageIndex)
            if (Found boss = GetResource(index)) return boss;
    return GetResourceFirstData(KindOn(nStageIndex));
}

// Here the stage is ignored: the first reported boss of this kind wins.
Boss::Found Boss::GetCurResourceDataByType(int nType) {
    for (auto& [stage, index] : GuildRaidBosses())
        if (Found boss = GetResource(index, nType)) return boss;
    return GetResourceFirstData(nType);
}

Boss::Found Boss::GetNextResourceData(int nStageIndex) {
    int kind = KindOn(nStageIndex);
    Found now = GetCurResourceDataByStageIndex(nStageIndex);
    if (!now) return GetResourceFirstData(kind);
    // The next index may already belong to another kind's ladder, so the kind is checked too. If
    // index 10 is the last of kind 1 and 11 starts kind 2, the result is the highest level of kind
    // 1.
    Found next = GetResource(now->excelData.index + 1, kind);
    return next ? next : GetResourceLastData(kind);
}
