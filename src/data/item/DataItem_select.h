#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_select : stResDataClone {
    int ID = 0;    // what a choice answers with
    int Type = 0;  // the box
    int ItemIndex = 0, Count = 0;
};

}  // namespace StructResource

/// What boxes let the player choose from.
class DataItem_select
    : public ItemData__BaseRes<StructResource::stDataItem_select, DataItem_select, int, int> {};
