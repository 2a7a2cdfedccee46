#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_HeroMix : stResDataClone {
    int mix_group = 0, slot_number = 0, mix_material = 0, mix_need_star = 0;
};

}  // namespace StructResource

/// Which heroes must be given for a better one, by recipe and place.
class DataMain_HeroMix
    : public ItemData__BaseRes<StructResource::stResData_HeroMix, DataMain_HeroMix, int, int> {};
