#pragma once
#include "engine/draw/Sprite.h"

/// The medal of the first, second or third place; empty for any other.
Ptr<Sprite> MedalOf(int rank);
