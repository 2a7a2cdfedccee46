#pragma once
#include "menus/summon/SummonButton.h"

/// What the two buttons of a hero summon offer this player now.
namespace HeroOffers {

SummonOffer One(const SummonRules::Summon& summon);
/// Ten; or, where the summon has no fixed ten, as many as the player can pay, which may be fewer than two.
SummonOffer Many(const SummonRules::Summon& summon);

int MonthlyChoicesLeft();
/// The kinds of the list, in its order: those that feature a hero first, a used-up monthly choice last.
std::vector<SummonRules::Summon> Listed();

}  // namespace HeroOffers
