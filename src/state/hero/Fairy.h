#pragma once
#include "data/hero/DataHero_HeroBase.h"

/// Fairies do not fight: they are used up to make other heroes grow. Their first skill says how.
enum class Fairy { NONE, EVOLVE, SKILL, EXP };

Fairy FairyOf(const Ptr<const DataHero_HeroBase::groupData>& hero);  // NONE without a row
Fairy FairyOf(int nHeroID);
