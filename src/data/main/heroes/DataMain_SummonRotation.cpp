/*
 * Works out from the clock which row of a rotating summon is current and how long it stays, with
 * start and period taken from the config. Order must run from 0 without gaps, since GetOrderNumber
 * gives 0 to count - 1.
 */
#include "data/main/heroes/DataMain_SummonRotation.h"

#include "data/TableClass.h"
#include "data/main/DataMain_Config.h"
#include "engine/base/Describe.h"
#include "engine/base/Numbers.h"
#include "framework/time/ServerTime.h"

namespace StructResource {
DESCRIBE(stResData_SummonRotation, ID, Order, Type)
}

TABLE(DataMain_SummonRotation).Key("ID, Order", "{0:D3}_{1:D3}").Refers("ID", "DataMain_DrawStructure");

static int Tuning(std::string_view key) {
    return ToInt(DataMain_Config::GetConfigValue(key));
}
static int SinceStart() {
    return UtilFunction::GetNowGmTimeSecond() - Tuning("c_soul_gacha_start_time");
}

Ptr<const DataMain_SummonRotation::groupData> DataMain_SummonRotation::GetResource(int nID) {
    return GetResource(nID, GetOrderNumber(nID));
}

int DataMain_SummonRotation::GetOrderNumber(int nID) {
    int period = Tuning("c_soul_gacha_rotation_time"), count = GetOrderCount(nID);
    // A period of 0 cannot be divided by, so the rotation then stays at order 0.
    int rotation = period == 0 ? 0 : SinceStart() / period;
    if (count > 0) rotation %= count;
    // Before the start the remainder can be negative: with a period of 100 and three orders, -250
    // seconds give -2, which becomes 1.
    return rotation < 0 ? rotation + count : rotation;
}

int DataMain_SummonRotation::GetOrderCount(int nID) {
    int count = 0;
    for (auto& row : GetResEnumerator()) count += row.excelData.ID == nID;
    return count;
}

int DataMain_SummonRotation::GetRemainTime() {
    int period = Tuning("c_soul_gacha_rotation_time");
    int passed = period == 0 ? SinceStart() : SinceStart() % period;
    // With a period of 100, 250 seconds after the start leave 50, and 30 seconds before it leave
    // 30.
    return passed < 0 ? -passed : period - passed;
}
