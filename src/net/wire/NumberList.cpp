/*
 * Names `Datas` as the field through which the record travels.
 */
#include "net/wire/NumberList.h"

#include "engine/base/Describe.h"

DESCRIBE(NumberList, Datas)
