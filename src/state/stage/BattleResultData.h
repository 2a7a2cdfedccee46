#pragma once
#include <array>

#include "state/guild/GuildPVPDeckData.h"
#include "state/stage/GameResult.h"

/// One unit, as a battle has left it.
struct EndGameHeroUnitData : Record {
    int nHSN = 0;  // 0: an empty slot
    int nUnitIndex = 0;
    int nUnitLevel = 0, nUnitExp = 0, nUnitStarGrade = 0;
    int nLeader = 0;
    int nStartHP = 0, nEndHP = 0;
    int nFriendCSN = 0, nFriendHSN = 0;  // who lent it, and its serial there
};

/// The units of one side, by the slot of the deck.
struct EndGameHeroUnitDatas : Record {
    std::array<Ptr<EndGameHeroUnitData>, 6> aUnitDatas;

    EndGameHeroUnitDatas();
};

/// How a battle went. Every request that reports one begins with it, and the reply sends it back.
struct BattleResultData : Record {
    int nStageIndex = 0;
    int nAreaIndex = 0;
    _tagGAME_RESULT_TYPE eResult = _tagGAME_RESULT_TYPE::LOSE;
    int nTurn = 0;
    int nRID = 0;  // by the mode: the rift, the opponent …
    Ptr<EndGameHeroUnitDatas> aMyHeroData = New<EndGameHeroUnitDatas>();
    Ptr<EndGameHeroUnitDatas> aMonsterHeroData = New<EndGameHeroUnitDatas>();
    int nGetMonsterRewardExp = 0, nGetMonsterRewardSilver = 0;
    int nMyUseTurnCount = 0, nMonsterUseTurnCount = 0;
    int nMyTotalDamaged = 0, nMonsterTotalDamaged = 0;
    int nMaxDamageHeroID = 0, nMaxDamage = 0, nMaxDamageSkillID = 0;  // the hardest single blow
    int nPlayerExp = 0, nMonsterExp = 0;
    int nRound = 0;
    int nStartInGameGMTime = 0, nGMTime = 0;       // server seconds: at the start, and when it is sent
    int nRecordStartTime = 0, nRecordEndTime = 0;  // the device's milliseconds
    int nPlayerTotalAtk = 0, nPlayerTotalDef = 0, nPlayerTotalTurnValue = 0, nPlayerTotalMoveRange = 0,
        nPlayerTotalHP = 0;
    int nMonsterTotalAtk = 0, nMonsterTotalDef = 0, nMonsterTotalTurnValue = 0, nMonsterTotalMoveRange = 0,
        nMonsterTotalHP = 0;
    Ptr<GuildPVPTowerData> sPlayerGuildTower1 = New<GuildPVPTowerData>();
    Ptr<GuildPVPTowerData> sMonsterGuildTower1 = New<GuildPVPTowerData>();
    Ptr<GuildPVPTowerData> sMonsterGuildTower2 = New<GuildPVPTowerData>();
    int nPrevUserExp = 0;  // the player's, before the battle
    int nIsRepeatWar = 0;
    int nParam1 = 0;  // by the mode: in the guild raid, the boss's row
};
