#pragma once
#include <vector>

#include "engine/base/Record.h"

/// One step of the item draw.
struct ItemDrawData : Record {
    int nType = 0;   // chooses the prizes in DataItem_Itemdraw
    int nValue = 0;  // the place that was drawn, from 1; 0: not yet
};

struct ItemDrawDatas : Record {
    std::vector<Ptr<ItemDrawData>> Datas;
    int nRemainCount = 0;

    void OnDecoded() override { GetRemainCount(); }
    int GetRemainCount();  // counts the steps not yet drawn, into nRemainCount

    /// The next step; the one before it while the player has to wait, the last when all are drawn. Empty
    /// without any.
    Ptr<ItemDrawData> GetCurrentData() const;
};
