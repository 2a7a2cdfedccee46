// Where the player stands in the small games of the event pages. Each reply of a game brings its record
// whole.
#pragma once
#include "state/ValueData.h"

struct EventTreasureHuntData : Record {
    int nAmplification = 0;  // of the rewards; above 0: a hunt is under way
    Ptr<ListValueDatas> dMidtermRewardDatas_1 = New<ListValueDatas>();
    Ptr<ListValueDatas> dMidtermRewardDatas_2 = New<ListValueDatas>();
    Ptr<ValueDatas> dBridgeInfo = New<ValueDatas>();
    Ptr<ValueDatas> dFinalRewardInfo = New<ValueDatas>();
};

struct EventBingoData : Record {
    Ptr<ValueDatas> dPieceDatas = New<ValueDatas>();  // placed today
    Ptr<ValueDatas> dRewardDatas = New<ValueDatas>();
};

/// The luck machine. It goes through five turns, each with prizes of its own.
struct EventGachaData : Record {
    int nEventNum = 0;
    int nFlow = 1;  // the turn
    // How often each slot of a turn was won.
    Ptr<ValueDatas> dGetItemDatas1 = New<ValueDatas>();
    Ptr<ValueDatas> dGetItemDatas2 = New<ValueDatas>();
    Ptr<ValueDatas> dGetItemDatas3 = New<ValueDatas>();
    Ptr<ValueDatas> dGetItemDatas4 = New<ValueDatas>();
    Ptr<ValueDatas> dGetItemDatas5 = New<ValueDatas>();

    Ptr<ValueDatas> WonIn(int turn) const;  // empty when there is no such turn
};

/// The season pass. Its level follows from the experience.
struct EventTarrowPassData : Record {
    int nGetNormalRewardLevel = 0, nGetSpecialRewardLevel = 0;  // claimed up to these levels
    int nGetTarrowPassExp = 0;
};

/// The board game.
struct EventMarbleData : Record {
    int nCompleteCount = 0;  // laps
    int nNowSlot = 0;
    int nUseEvenOddCount = 0;
};

struct CapsuleMachineData : Record {
    int nEventNum = 0;
    int nDailyUseCount = 0, nTotalUseCount = 0;
    int nRewardGroup1 = 0, nRewardGroup2 = 0, nRewardGroup3 = 0;
    // What was won of each group, by its number there.
    Ptr<ValueDatas> dItemList1 = New<ValueDatas>();
    Ptr<ValueDatas> dItemList2 = New<ValueDatas>();
    Ptr<ValueDatas> dItemList3 = New<ValueDatas>();
};
