/*
 * Keys each ingredient by recipe and place joined as text, so slot 3 of group 12 is 12_3.
 */
#include "data/main/heroes/DataMain_HeroMix.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_HeroMix, mix_group, slot_number, mix_material, mix_need_star)
}

TABLE(DataMain_HeroMix).Key("mix_group, slot_number", "{0}_{1}").Refers("mix_material", "DataHero_HeroBase");
