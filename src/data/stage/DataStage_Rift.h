#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Rift : stResDataClone {
    int rift_num = 0, area_index = 0;
    int rift_stage = 0;  // the area that opens
    int probability = 0, rift_image_noshow = 0;
};

}  // namespace StructResource

/// The rifts that can open in an area, by their number in it.
class DataStage_Rift : public ItemData__BaseRes<StructResource::stResData_Rift, DataStage_Rift, int, int> {};
