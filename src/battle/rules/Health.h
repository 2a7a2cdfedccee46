#pragma once
#include "battle/field/ReviveType.h"

class InstantHero;
class PlayerBase;

/// The one place where health changes, and how much the heals by percent give.
namespace Health {

struct Change {
    int nDamage = 0;  // what the shield let through
    int lost = 0;     // of shield and health together; below 0 after a heal
    _tagREVIVE_MAGIC_TYPE revive = _tagREVIVE_MAGIC_TYPE::NONE;  // what has left it one point
};

/// Below 0 it heals. Nobody dies here: the caller looks at what is left.
Change SetDamage(PlayerBase& unit, int nDamage, const PlayerBase* sAttacker = nullptr,
                 bool bSkipInvincivle = false);
/// The same for the health that a boss's part has of its own; answers with what is left.
int SetPartDamage(InstantHero& part, int nDamage);

// What `hero` would get. `bSkipBuff`: without what raises or lowers his heals.
int GetHPPercentDamage(const InstantHero& hero, int nPercent, bool bSkipBuff);
int GetPartHPPercentDamage(const InstantHero& hero, int nPercent);
int GetHPLeftDamage(const InstantHero& hero, int nPercent);  // of what he lacks
int GetVampireDamage(const InstantHero& hero, int nDamage);
int GetDotHealDamage(const InstantHero& hero);
int GetReviveHealDamage(const InstantHero& hero);

}  // namespace Health
