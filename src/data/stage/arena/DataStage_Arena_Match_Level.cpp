/*
 * Binds the table of level ranges for real-time matches, with index as its key.
 */
#include "data/stage/arena/DataStage_Arena_Match_Level.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_Arena_Match_Level, index, realtime_arena_match_lv_min, realtime_arena_match_lv_max)
}

TABLE(DataStage_Arena_Match_Level).Key("index");
