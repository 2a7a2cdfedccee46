#pragma once
#include <array>

#include "state/Datas.h"

/// What the player has chosen to make something of.
struct ProductionMaterialData : Record {
    std::array<int, 8> aMaterial{};
};

/// How often the workshop has made something in its present period.
struct ProductionRecordData : Record {
    int nProductionIndex = 0;
    int nAmount = 0;
    int nResetTime = 0;  // end of the period, in GMT seconds
};
struct ProductionRecordDatas : Record {
    OrderedMap<int, Ptr<ProductionRecordData>> Datas;

    /// Begins the count anew when its period is over. Empty also for one that the table does not have.
    Ptr<ProductionRecordData> GetData(int key);
    void SetData(const Ptr<ProductionRecordData>& sData);  // not one without an index
};
