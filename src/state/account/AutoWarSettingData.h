#pragma once
#include "engine/base/Record.h"

// They are stored as numbers.
namespace _tagREPEATWAR_STATUS_TYPE {
inline constexpr int STOP = 0, AUTO = 1, STOP_BEFORE_REWARD = 2, UPDATE = 3, ALL_CLEAR_STOP = 4;
}
namespace _tagREPEATWAR_MAX_HERO_STOP_TYPE {
inline constexpr int NONE = 0, ONE = 1, ALL = 2;
}
namespace _tagREPEATWAR_TOWER_MODE_DECK_TYPE {
inline constexpr int NONE = 0, FLOOR_10 = 1, FLOOR_1 = 2;
}

/// How battles are repeated, and how far the running series has come.
struct AutoWarSettingData : Record {
    int nSaveAutoCount = 0;  // repeats chosen
    int nRemainRepeatWarCount = 0;
    int nRepeatWarWinCount = 0, nRepeatWarLoseCount = 0;
    int nAutoWarStatus = _tagREPEATWAR_STATUS_TYPE::STOP;

    // What ends the series, and what is announced.
    int nLoseStopStatus = 1;
    int nMaxLevelStopType = _tagREPEATWAR_MAX_HERO_STOP_TYPE::ONE;
    int nOpenRiftStop = 1;
    int nRiftAlarm = 1, nEndRepeatWarAlarm = 1;
    int nGetHeroPieceOn = 1, nGetHeroPieceItemID = 0, nGetHeroPieceCount = 100;
    int nCurrentGetHeroPieceCount = 0;

    int nSaveTowerModeFloorAutoCount = 0, nRemainTowerModeFloorRepeatWarCount = 0;
    int nTowerModeDeckType = _tagREPEATWAR_TOWER_MODE_DECK_TYPE::NONE;
    int nTowerModeLoseStopStatus = 1;

    bool bNoCheckMaxHeroLevel = false, bNoCheckRemainRepeatWarCount = false;
};
