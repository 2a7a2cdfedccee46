/*
 * Describes the fields of the player's values for each event kind.
 */
#include "state/event/EventValueData.h"

#include "engine/base/Describe.h"

DESCRIBE(EventValueData, nEventType, nParam1, nParam2, nParam3)
DESCRIBE(EventValueDatas, Datas)
