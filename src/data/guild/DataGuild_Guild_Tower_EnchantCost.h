#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_Tower_EnchantCost : stResDataClone {
    int guildtower_enchant_level = 0, guildtower_enchant_cost = 0;
};

}  // namespace StructResource

/// What it costs to raise a guard tower from a level to the next.
class DataGuild_Guild_Tower_EnchantCost
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_Tower_EnchantCost,
                               DataGuild_Guild_Tower_EnchantCost, int> {};
