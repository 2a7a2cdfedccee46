/*
 * Describes the records for raising runes and rolling their options anew, and looks up the mileage
 * of a rune by its serial.
 */
#include "state/item/RuneUpgradeData.h"

#include "engine/base/Describe.h"

DESCRIBE(RuneOptionResetData, nHSN, sRuneData, aUpgradeCount)
DESCRIBE(MultiRuneUpgradeReqeustData, nUpgradeSlot, nHSN, nISN)
DESCRIBE(MultiRuneUpgradeReqeustDatas, nUpgradeLevel, Datas)
DESCRIBE(MultiRuneUpgradeResultData, nUpgradeSlot, nHSN, nISN, nResult, sRuneData)
DESCRIBE(MultiRuneUpgradeResultDatas, nUpgradeLevel, Datas)
DESCRIBE(RuneUpgradeMileageData, ISN, Mileage)
DESCRIBE(RuneUpgradeMileageDatas, Datas)

void RuneOptionResetData::DecodeData(InPacket& packet) {
    Clear();
    Record::DecodeData(packet);
}

// The fresh record brings its own empty rune, so sRuneData is not null afterwards.
void RuneOptionResetData::Clear() {
    *this = RuneOptionResetData();
}

int RuneUpgradeMileageDatas::GetBonusMileage(int key) const {
    auto rune = GetData(key);
    return rune ? rune->Mileage : 0;
}
