#pragma once
#include "engine/objects/Object.h"

namespace UtilFunction {

/// Fills the place for a hero's portrait: with the living one, or with the picture where there is none. What
/// was there before goes.
void FindHeroSpine(const Ref<Object>& UI_HeroSpineBase, int heroID);

}  // namespace UtilFunction
