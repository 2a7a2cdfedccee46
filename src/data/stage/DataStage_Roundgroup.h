#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_Roundgroup : stResDataClone {
    int roundgroup_Index = 0, roundgroup_round = 0, map_id = 0, map_theme = 0;
    std::string map_frontdecal, map_fx, soundbgm;
    int monstergroup_id = 0;
};

}  // namespace StructResource

/// The rounds of stages, each with its map, its music and its enemies.
class DataStage_Roundgroup
    : public ItemData__BaseRes<StructResource::stResData_Roundgroup, DataStage_Roundgroup, int, int> {
public:
    Ptr<const groupData> GetResource(int nIndex, int nRound);  // rounds count from 1
    Ptr<const groupData> GetResource(std::string_view key);    // such as "000101_03"
};
