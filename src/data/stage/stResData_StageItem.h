#pragma once
#include <string>

#include "data/TableRow.h"

namespace StructResource {

/// A tile of a battle map: the maps are files of these, one for each map.
struct stResData_StageItem : stResDataClone {
    int posx = 0, posy = 0, tiletype = 0;
    std::string objecttype, objecttype_param;
};

}  // namespace StructResource
