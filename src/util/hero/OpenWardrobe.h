#pragma once
#include "engine/base/Ptr.h"

struct HeroShowData;

namespace UtilFunction {

/// With that very hero, or else with the player's first of its kind.
void OpenWardrobe(const Ptr<HeroShowData>& hero, bool isThatHero);

}  // namespace UtilFunction
