/*
 * Registers the corrections of screens under two keys, controllerName before index, so one screen
 * can have several of them.
 */
#include "data/gameui/DataGameUI_UIPatch.h"

#include "data/TableClass.h"
#include "engine/base/Describe.h"

namespace StructResource {
DESCRIBE(stDataGameUI_UIPatch, index, readRegion, controllerName, obejctPath, findObjectDelay,
         findObjectInterval, patchInterval, patchDuration, nPatchType, param)
}

TABLE(DataGameUI_UIPatch).TwoKeys("controllerName, index").FollowsLanguage();
