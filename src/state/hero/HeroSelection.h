#pragma once
#include "state/Stored.h"
#include "state/hero/HeroShowData.h"

/// The hero that the player is looking at, from screen to screen.
namespace HeroSelection {

extern UserValue<int> m_SelectHeroHSN;  // on the home screen; -1: none

/// In the hero list and the screens behind it: a copy of the player's hero, or empty.
Ptr<HeroShowData> selectHero();
void SetSelectHero(const Ptr<HeroShowData>& hero);

}  // namespace HeroSelection
