/*
 * Describes an arena opponent and the list of them, and fills in the name and reward count of a
 * computer's opponent from its table row.
 */
#include "state/arena/ArenaMatchUserData.h"

#include "data/RowOf.h"
#include "data/stage/arena/DataStage_Arena_NPC_Deck.h"
#include "engine/base/Describe.h"

DESCRIBE(ArenaMatchUserData, nSN, nIsNPC, nAttackerCSN, nDefenderCSN, nUserArenaSN, nMatchSlot, sUserName,
         nPlayerExp, nArenaPoint, nMasterGradeRatio, nAttackSuccessCount, nAttackFailCount,
         nDefenseSuccessCount, nDefenseFailCount, nRewardArenaStar, isAlive, mGuardTowerData, mHeroDatas,
         sDeckList, sHeroAccountStat, sHeroCostumeListDatas, LOCAL, _NPC_Reward_Count)
DESCRIBE(ArenaMatchUserDatas, Datas)

void ArenaMatchUserData::FindBaseData() {
    auto npc = nIsNPC > 0 ? RowOf<DataStage_Arena_NPC_Deck>(nDefenderCSN) : nullptr;
    // Another player's record ends here and keeps the name it came with, as does a computer's
    // opponent whose row is not found.
    if (!npc) return;
    sUserName = npc->excelData.NPC_Name;
    _NPC_Reward_Count = npc->excelData.NPC_Reward_Count;
}
