#pragma once
#include "battle/field/PlayerBase.h"
#include "data/main/DataMain_SystemEffect.h"

/// Effects that happen once and leave no mark: heals, dispels, gauges, cooldowns, thefts. Each is a row in
/// InstantEffects.cpp.
namespace InstantEffects {

enum class Occasion { SKILL, COUNTER_ATTACK, TURN_END, OTHER_EVENT };

/// An effect on its way to one unit.
struct Cast {
    PlayerBase& caster;
    PlayerBase& unit;
    const DataMain_SystemEffect::groupData& row;
    const stSystemEffect& effect;
    Occasion occasion;
    float delay;  // of its texts, in seconds

    bool IsBySkill() const { return occasion == Occasion::SKILL || occasion == Occasion::COUNTER_ATTACK; }
};

struct Outcome {
    bool isRefused = false;  // the unit is immune after all
    std::string visual;      // the effect to show on it; may be empty
};

/// None when this is no instant effect on that occasion.
std::optional<Outcome> Apply(const Cast& cast);

/// Whether a passive that casts this without a duration may do so as often as it likes.
bool checkInstantSysteEffect(std::string_view sSystemEffectID);

std::vector<std::string_view> All();

}  // namespace InstantEffects
