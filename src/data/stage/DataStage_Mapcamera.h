#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Mapcamera : stResDataClone {
    int map_id = 0;
    float start_x = 0, start_y = 0, start_z = 0, start_rotate_x = 0;  // its tilt in degrees
    float camera_x = 0, camera_y = 0, camera_z = 0, camera_range_x = 0, camera_range_y = 0,
          camera_range_z = 0;  // the middle of where it may go, and how far on each side
};

}  // namespace StructResource

/// Where the camera of a battle map stands. Row 0 is for maps without a row of their own.
class DataStage_Mapcamera
    : public ItemData__BaseRes<StructResource::stResData_Mapcamera, DataStage_Mapcamera, int> {};
