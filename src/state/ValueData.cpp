/*
 * Describes a number under its id, and two collections of such.
 */
#include "state/ValueData.h"

#include "engine/base/Describe.h"

DESCRIBE(ValueData, nValueID, nValueNum)
DESCRIBE(ValueDatas, Datas)
DESCRIBE(ListValueDatas, Datas)
