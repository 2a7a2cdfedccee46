#pragma once
#include "battle/field/PlayerBase.h"

/// Whom an effect reaches. Each way of choosing is a row in BuffTargets.cpp.
namespace BuffTargets {

/// In order; one unit may come twice. `struck` is null when no skill is being used, but a passive casts.
/// `roll` decides among friends who are picked by chance.
Units Choose(const stSystemEffect& effect, PlayerBase& caster, PlayerBase* struck, int roll);

std::vector<SystemEffectTargetType> All();

}  // namespace BuffTargets
