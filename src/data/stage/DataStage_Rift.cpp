/*
 * Binds the rift table, whose key joins two padded numbers: rift 2 of area 101 becomes "02_00101".
 */
#include "data/stage/DataStage_Rift.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Rift, rift_num, area_index, rift_stage, probability, rift_image_noshow)
}

TABLE(DataStage_Rift)
    .Key("rift_num, area_index", "{0:D2}_{1:D5}")
    .Refers("area_index, rift_stage", "DataStage_AreaBase");
