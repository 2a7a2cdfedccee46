/*
 * Describes the settings and counts of repeated battles: runs left, wins and losses, stop
 * conditions, hero pieces to collect, and separate values for the tower mode.
 */
#include "state/account/AutoWarSettingData.h"

#include "engine/base/Describe.h"

DESCRIBE(AutoWarSettingData, nSaveAutoCount, nRemainRepeatWarCount, nRepeatWarWinCount, nRepeatWarLoseCount,
         nAutoWarStatus, nLoseStopStatus, nMaxLevelStopType, nOpenRiftStop, nRiftAlarm, nEndRepeatWarAlarm,
         nGetHeroPieceOn, nGetHeroPieceItemID, nGetHeroPieceCount, nCurrentGetHeroPieceCount,
         nSaveTowerModeFloorAutoCount, nRemainTowerModeFloorRepeatWarCount, nTowerModeDeckType,
         nTowerModeLoseStopStatus, bNoCheckMaxHeroLevel, bNoCheckRemainRepeatWarCount)
