/*
 * Registers the guard towers by guildtower_index. Each row leads to a hero row through
 * guildtower_heroid, and its summary and illustration are declared as text and picture.
 */
#include "data/guild/DataGuild_Guild_Tower.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_Tower, guildtower_index, guildtower_type, guildtower_heroid, guildtower_maxlevel,
         guildtower_illust, guildtower_desc_summary)
}

TABLE(DataGuild_Guild_Tower)
    .Key("guildtower_index")
    .Texts("guildtower_desc_summary")
    .Refers("guildtower_heroid", "DataHero_HeroBase")
    .Pictures("guildtower_illust");
