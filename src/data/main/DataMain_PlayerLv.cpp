/*
 * Turns experience into a level by walking the rows upwards, and finds the level at which a number
 * of training places opens.
 */
#include "data/main/DataMain_PlayerLv.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"
#include "engine/base/Format.h"
#include "framework/Logging.h"

namespace StructResource {
DESCRIBE(stResData_PlayerLv, Level, Exp, MaxAP, TrainerSlot, TrainerAP, TrainerEXP, OpenSlot)
}

TABLE(DataMain_PlayerLv).Key("Level");

Ptr<const DataMain_PlayerLv::groupData> DataMain_PlayerLv::GetResourceByPlayerExp(int nPlayerExp) {
    int count = GetCount();
    for (int level = 1; level <= count && nPlayerExp >= 0; ++level) {
        auto row = FindResource(level);
        // Exp is a total, so the first row that asks for more lies one too high: with 100 for
        // level 2 and 250 for level 3, 100 to 249 give level 2.
        if (row && nPlayerExp < row->excelData.Exp) return FindResource(level - 1);
    }
    UtilFunction::LogWarning(
        Format("*** Error DataMain_PlayerLv GetResourceByPlayerExp [{0}] Count[{1}]", nPlayerExp, count));
    return nullptr;
}

// Falls back to 1 both for negative experience and beyond the last row, where the lookup gives
// nothing.
int DataMain_PlayerLv::GetPlayerExpLevel(int nPlayerExp) {
    auto row = GetResourceByPlayerExp(nPlayerExp);
    return row ? row->excelData.Level : 1;
}

int DataMain_PlayerLv::GetHeroTrainningOpenSlotLevel(int nSlotNum) {
    int count = GetCount();
    for (int level = 0; level < count; ++level) {
        auto row = FindResource(level);
        if (row && row->excelData.TrainerSlot == nSlotNum) return level;
    }
    return 0;
}
