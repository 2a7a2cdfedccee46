/*
 * Registers the fields of the records that describe a finished battle, and gives each side its six
 * unit slots. A BattleResultData creates both sides itself, so its slots are filled from the
 * start.
 */
#include "state/stage/BattleResultData.h"

#include "engine/base/Describe.h"

DESCRIBE(EndGameHeroUnitData, nHSN, nUnitIndex, nUnitLevel, nUnitExp, nUnitStarGrade, nLeader, nStartHP,
         nEndHP, nFriendCSN, nFriendHSN)
DESCRIBE(EndGameHeroUnitDatas, aUnitDatas)
DESCRIBE(BattleResultData, nStageIndex, eResult, nTurn, nRID, aMyHeroData, aMonsterHeroData,
         nGetMonsterRewardExp, nGetMonsterRewardSilver, nMyUseTurnCount, nMonsterUseTurnCount,
         nMyTotalDamaged, nMonsterTotalDamaged, nMaxDamageHeroID, nMaxDamage, nMaxDamageSkillID, nPlayerExp,
         nMonsterExp, nRound, nStartInGameGMTime, nGMTime, nRecordStartTime, nRecordEndTime, nPlayerTotalAtk,
         nPlayerTotalDef, nPlayerTotalTurnValue, nPlayerTotalMoveRange, nPlayerTotalHP, nMonsterTotalAtk,
         nMonsterTotalDef, nMonsterTotalTurnValue, nMonsterTotalMoveRange, nMonsterTotalHP, nIsRepeatWar,
         nParam1, LOCAL, nAreaIndex, sPlayerGuildTower1, sMonsterGuildTower1, sMonsterGuildTower2,
         nPrevUserExp)

EndGameHeroUnitDatas::EndGameHeroUnitDatas() {
    // Each slot gets an object of its own with nHSN 0. One shared object would make a write to one
    // slot show in all six.
    for (auto& unit : aUnitDatas) unit = New<EndGameHeroUnitData>();
}
