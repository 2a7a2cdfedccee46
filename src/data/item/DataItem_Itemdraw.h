#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_Itemdraw : stResDataClone {
    int ID = 0, Type = 0, ItemIndex = 0, Count = 0;
    int Probability = 0;  // its weight among those of the same Type
};

}  // namespace StructResource

/// The prizes of the lucky wheels, by the kind of wheel.
class DataItem_Itemdraw
    : public ItemData__BaseRes<StructResource::stDataItem_Itemdraw, DataItem_Itemdraw, int, int> {};
