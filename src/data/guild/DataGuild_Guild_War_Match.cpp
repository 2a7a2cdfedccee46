/*
 * Registers the matching ranges of guild wars by their index; picking one by waiting time is left
 * to the caller.
 */
#include "data/guild/DataGuild_Guild_War_Match.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_War_Match, guildwar_matchrange_index, guildwar_matchrange_time_min,
         guildwar_matchrange_time_max, guildwar_matchrange_ratio_min, guildwar_matchrange_ratio_max)
}

TABLE(DataGuild_Guild_War_Match).Key("guildwar_matchrange_index");
