#pragma once
#include "battle/field/PlayerBase.h"

/// The two moments of an attack that decide something: when it is accepted, and when its blow lands. The
/// attack sequence plays what lies between.
namespace Attack {

// Both take an order for the unit's selected skill. True when the attack sequence has been told to begin.
/// A target out of reach costs the turn.
bool AttackPlayer(const Ref<PlayerBase>& sAttackerUnit, const Ref<PlayerBase>& sDefenderUnit);
/// For skills that need no aim.
bool AttackAllOtherTeamPlayer(const Ref<PlayerBase>& sAttackerUnit, const Ref<PlayerBase>& sDefenderUnit);

struct Outcome {
    bool bAttackerDead = false;  // the one whose turn it is
    bool bRevenge = false;       // a counter-attack has been told to begin, and will end the turn
    float nTextDelayTime = 0;    // seconds that the floating texts take
};

/// All that the attack of `m_sAttackPlayer` does to the map's `m_lAttackTargetUnits`, and to himself.
Outcome SkillDamageAndBuffAnimation();
/// The same for a counter-attack on the map's `m_lRevengeAttackTargetUnits`, which nobody counters.
Outcome RevengeSkillDamageAndBuffAnimation(PlayerBase& sAttacker, PlayerBase& sDefender);

/// Gives the attacker what his skill lends him against this one target, in place of what he had.
void PreAttackSystemEffect(const DataHero_SkillBase::groupData& sSkillBase, PlayerBase& sAttackerUnit,
                           const PlayerBase& sTargetUnit, int nEffectIndex);
/// The damage on each target, were it the first to be struck.
std::vector<int> GetAllPreDamage(PlayerBase& sAttackerUnit, PlayerBase& sDefenderUnit,
                                 const Units& sTargetUnits, const DataHero_SkillBase::groupData& sSkillBase);

}  // namespace Attack
