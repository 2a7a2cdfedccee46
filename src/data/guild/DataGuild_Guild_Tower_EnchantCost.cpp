/*
 * Registers the costs of raising a guard tower, found by guildtower_enchant_level, the level it is
 * raised from.
 */
#include "data/guild/DataGuild_Guild_Tower_EnchantCost.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGuild_Guild_Tower_EnchantCost, guildtower_enchant_level, guildtower_enchant_cost)
}

TABLE(DataGuild_Guild_Tower_EnchantCost).Key("guildtower_enchant_level");
