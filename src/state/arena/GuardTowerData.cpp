/*
 * Describes a guard tower and the set of them, and adds up their levels, 0 for an empty set.
 */
#include "state/arena/GuardTowerData.h"

#include "engine/base/Describe.h"

DESCRIBE(GuardTowerData, GuardTowerDataIndex, Level)
DESCRIBE(GuardTowerDatas, Datas)

int GuardTowerDatas::GetTotalLevel() const {
    int sum = 0;
    for (auto& [index, tower] : Datas) sum += tower->Level;
    return sum;
}
