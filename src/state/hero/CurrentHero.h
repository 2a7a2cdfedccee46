#pragma once
#include "state/hero/HeroShowData.h"

/// The hero that the screens of heroes, growth and runes work on: the one that the player opened last.
namespace CurrentHero {

/// A copy of its own, which follows `hitCheckHero`. Empty until there is one, and after a logout.
Ptr<HeroShowData>& selectHero();
int GetSelectHeroHSN();  // 0 when there is none

/// Makes it the current one, and the one that lists begin with. `tells`: open screens hear of it.
void Choose(const Ptr<HeroData>& hero, bool tells = false);

}  // namespace CurrentHero
