#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Arena_Match_Level : stResDataClone {
    int index = 0, realtime_arena_match_lv_min = 0, realtime_arena_match_lv_max = 0;
};

}  // namespace StructResource

/// Who meets whom in the real-time arena, by level. The server matches by it.
class DataStage_Arena_Match_Level : public ItemData__BaseRes<StructResource::stResData_Arena_Match_Level,
                                                             DataStage_Arena_Match_Level, int> {};
