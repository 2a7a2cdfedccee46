#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_package : stResDataClone {
    int ID = 0;    // what a choice answers with
    int Type = 0;  // the package
    int ItemIndex = 0, Count = 0;
};

}  // namespace StructResource

/// What is in the packages; their items name one as system_efx_param1.
class DataItem_package
    : public ItemData__BaseRes<StructResource::stDataItem_package, DataItem_package, int, int> {};
