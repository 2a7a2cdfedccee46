#pragma once
#include "state/hero/DeckData.h"

/// The battle that was begun and never reported. The screen of its mode offers to go on with it.
struct LastBattleData : Record {
    int StageIndex = 0;  // 0: there is none
    int DungeonSN = 0;
    Ptr<DeckData> sLastDeckData = New<DeckData>();
    int RewardCrystal = 0, RewardAP = 0;
    bool isContinueGame = false;  // the player is going on with it
    int nParam1 = 0;

    void ClearData() { *this = LastBattleData(); }
};
