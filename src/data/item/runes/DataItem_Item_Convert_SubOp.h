#pragma once
#include "data/item/runes/GemTables.h"

/// What gems that replace an option of a rune can do, by their level.
class DataItem_Item_Convert_SubOp
    : public ItemData__BaseRes<StructResource::stGemOption, DataItem_Item_Convert_SubOp, int>,
      public GemTables::Options<DataItem_Item_Convert_SubOp> {
public:
    using groupData = GemTables::Option;
};
