#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataItem_SilverStore_Rune : stResDataClone {
    int GroupID = 0, SubID = 0, SubIDMAX = 0, StageClear = 0, RuneIDPlus = 0;
};

}  // namespace StructResource

/// The runes that the silver store may offer; for the server.
class DataItem_SilverStore_Rune : public ItemData__BaseRes<StructResource::stDataItem_SilverStore_Rune,
                                                           DataItem_SilverStore_Rune, int, int> {};
