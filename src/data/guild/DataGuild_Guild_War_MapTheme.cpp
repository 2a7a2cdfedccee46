/*
 * Registers the map themes of guild wars by slot, each slot leading to a row of
 * DataTheme_MapTheme.
 */
#include "data/guild/DataGuild_Guild_War_MapTheme.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_War_MapTheme, guildwar_maptheme_slot, guildwar_maptheme_index)
}

TABLE(DataGuild_Guild_War_MapTheme)
    .Key("guildwar_maptheme_slot")
    .Refers("guildwar_maptheme_index", "DataTheme_MapTheme");
