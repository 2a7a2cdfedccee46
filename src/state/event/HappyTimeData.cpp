/*
 * Describes the gift record and the keyed list of them.
 */
#include "state/event/HappyTimeData.h"

#include "engine/base/Describe.h"

DESCRIBE(HappyTimeData, Num, Value)
DESCRIBE(HappyTimeDatas, Datas)
