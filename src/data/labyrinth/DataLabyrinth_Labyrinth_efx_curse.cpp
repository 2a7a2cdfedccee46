/*
 * Registers the curse looks of labyrinth bosses by boss_index, with curse_efx declared as a
 * template.
 */
#include "data/labyrinth/DataLabyrinth_Labyrinth_efx_curse.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataLabyrinth_Labyrinth_efx_curse, boss_index, boss_scale, curse_efx)
}

TABLE(DataLabyrinth_Labyrinth_efx_curse).Key("boss_index").Templates("curse_efx");
