/*
 * Registers the changed death sounds under hero and then costume, so a hero can have a row for
 * each costume. The two sound columns differ by their kr and jp endings.
 */
#include "data/hero/DataHero_Costume_Sound.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Costume_Sound, costume_id, hero_id, dead_sound_change_kr, dead_sound_change_jp)
}

TABLE(DataHero_Costume_Sound)
    .TwoKeys("hero_id, costume_id")
    .FollowsLanguage()
    .Refers("hero_id", "DataHero_HeroBase")
    .Refers("costume_id", "DataHero_Costume")
    .Sounds("dead_sound_change_kr, dead_sound_change_jp");
