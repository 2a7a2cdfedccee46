/*
 * Lists the fields of a battle map's tile by name.
 */
#include "data/stage/stResData_StageItem.h"

#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stResData_StageItem, posx, posy, tiletype, objecttype, objecttype_param)
}
