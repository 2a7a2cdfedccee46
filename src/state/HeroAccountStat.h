#pragma once
#include "engine/base/Record.h"

/// What a player's whole account adds to every hero.
struct HeroAccountStat : Record {
    int nCSN = 0;
    int nAccountAtk = 0, nAccountDef = 0, nAccountHP = 0, nAccountSpeed = 0, nAccountCriticalDamage = 0;
};
