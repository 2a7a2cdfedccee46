/*
 * Binds the camera table to its columns, with one int key, map_id, and no references to other
 * tables.
 */
#include "data/stage/DataStage_Mapcamera.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Mapcamera, map_id, start_x, start_y, start_z, start_rotate_x, camera_x, camera_y, camera_z,
         camera_range_x, camera_range_y, camera_range_z)
}

TABLE(DataStage_Mapcamera).Key("map_id");
