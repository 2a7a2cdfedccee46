/*
 * Describes the bit record's one field, flags, to the record system.
 */
#include "framework/values/SerializationBitArray.h"

#include "engine/base/Describe.h"

DESCRIBE(SerializationBitArray, flags)
