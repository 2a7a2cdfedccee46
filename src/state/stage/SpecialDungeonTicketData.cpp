/*
 * Counts entries per group of areas, so stages whose areas share an `area_group` also share one
 * record.
 */
#include "state/stage/SpecialDungeonTicketData.h"

#include "data/RowOf.h"
#include "data/stage/DataStage_StageBase.h"
#include "data/stage/StageRows.h"
#include "engine/base/Describe.h"

DESCRIBE(SpecialDungeonTicketData, nKey, tEnterResetTime, nEnterCount)
DESCRIBE(SpecialDungeonTicketDatas, Datas)

Ptr<SpecialDungeonTicketData> SpecialDungeonTicketDatas::GetData(int key) {
    return GetOrAdd(key);
}

Ptr<SpecialDungeonTicketData> SpecialDungeonTicketDatas::GetDataByStageIndex(int nStageIndex) {
    auto stage = RowOf<DataStage_StageBase>(nStageIndex);
    auto area = AreaOfStage(stage);
    // Without an area this is a loose record outside `Datas`: it reads as zero entries, and
    // changes to it are not kept.
    return area ? GetData(area->excelData.area_group) : New<SpecialDungeonTicketData>();
}

void SpecialDungeonTicketDatas::ResetEnterCount() {
    // Keeps the records and their reset times.
    for (auto& [group, tickets] : Datas) tickets->nEnterCount = 0;
}
