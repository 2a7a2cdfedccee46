#pragma once
#include "data/item/runes/GemTables.h"

/// The silver that it costs to strengthen an option of a rune, by its stars and the level of the gem.
class DataItem_Item_Amplify_Cost
    : public ItemData__BaseRes<StructResource::stGemCost, DataItem_Item_Amplify_Cost, int>,
      public GemTables::Costs<DataItem_Item_Amplify_Cost> {
public:
    using groupData = GemTables::Cost;
};
