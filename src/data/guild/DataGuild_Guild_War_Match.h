#pragma once
#include "data/Table.h"

namespace StructResource {

struct stDataGuild_Guild_War_Match : stResDataClone {
    int guildwar_matchrange_index = 0, guildwar_matchrange_time_min = 0, guildwar_matchrange_time_max = 0;
    int guildwar_matchrange_ratio_min = 0, guildwar_matchrange_ratio_max = 0;  // of the other guild's power
};

}  // namespace StructResource

/// How far the power of two guilds may differ, by how long one has waited for a war.
class DataGuild_Guild_War_Match
    : public ItemData__BaseRes<StructResource::stDataGuild_Guild_War_Match, DataGuild_Guild_War_Match, int> {
};
