#pragma once
#include "engine/base/Record.h"

/// A hex of the battle map.
struct MapPoint : Record {
    int X = 0, Y = 0, Z = 0;
};
