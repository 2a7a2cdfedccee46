/*
 * Describes a hex by its three coordinates, X, Y and Z.
 */
#include "state/MapPoint.h"

#include "engine/base/Describe.h"

DESCRIBE(MapPoint, X, Y, Z)
