#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_SilverStore : stResDataClone {
    int ID = 0, GroupID = 0;
    int probability_0 = 0, probability_1 = 0, probability_2 = 0, probability_3 = 0, probability_4 = 0,
        probability_5 = 0;
    int ItemID = 0, count = 0, sellpriceMAX = 0, sellpriceMIN = 0;
    int StringText = 0;  // what the keeper may say while it is on offer
};

}  // namespace StructResource

/// What the silver store may offer. The server draws; the client only needs the keeper's words.
class DataItem_SilverStore
    : public ItemData__BaseRes<StructResource::stDataItem_SilverStore, DataItem_SilverStore, int> {};
