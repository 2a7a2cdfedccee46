#pragma once
#include "data/Table.h"

namespace StructResource {

struct stResData_showroombg : stResDataClone {
    int No = 0;
    std::string File;
    int Name = 0;
    std::string Icon;
    int StageIndex = 0;  // must be cleared first
};

}  // namespace StructResource

/// Backgrounds that players can choose for their home.
class DataMain_showroombg
    : public ItemData__BaseRes<StructResource::stResData_showroombg, DataMain_showroombg, int> {};
