#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Costume_Sound : stResDataClone {
    int costume_id = 0, hero_id = 0;
    std::string dead_sound_change_kr, dead_sound_change_jp;
};

}  // namespace StructResource

/// What a hero cries in a costume when it dies, by hero and costume.
class DataHero_Costume_Sound
    : public ItemData__BaseRes<StructResource::stResData_Costume_Sound, DataHero_Costume_Sound, int, int> {};
