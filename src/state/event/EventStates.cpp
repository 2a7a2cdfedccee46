/*
 * Lists the fields of the small games' records and picks out the prizes won in one turn of the
 * luck machine.
 */
#include "state/event/EventStates.h"

#include "engine/base/Describe.h"

DESCRIBE(EventTreasureHuntData, nAmplification, dMidtermRewardDatas_1, dMidtermRewardDatas_2, dBridgeInfo,
         dFinalRewardInfo)
DESCRIBE(EventBingoData, dPieceDatas, dRewardDatas)
DESCRIBE(EventGachaData, nEventNum, nFlow, dGetItemDatas1, dGetItemDatas2, dGetItemDatas3, dGetItemDatas4,
         dGetItemDatas5)
DESCRIBE(EventTarrowPassData, nGetNormalRewardLevel, nGetSpecialRewardLevel, nGetTarrowPassExp)
DESCRIBE(EventMarbleData, nCompleteCount, nNowSlot, nUseEvenOddCount)
DESCRIBE(CapsuleMachineData, nEventNum, nDailyUseCount, nTotalUseCount, nRewardGroup1, nRewardGroup2,
         nRewardGroup3, dItemList1, dItemList2, dItemList3)

Ptr<ValueDatas> EventGachaData::WonIn(int turn) const {
    std::array won{dGetItemDatas1, dGetItemDatas2, dGetItemDatas3, dGetItemDatas4, dGetItemDatas5};
    // Turns count from 1 and the array from 0: turn 1 gives won[0], turn 5 gives won[4], while 0
    // and 6 give empty.
    return turn >= 1 && turn <= std::ssize(won) ? won[turn - 1] : nullptr;
}
