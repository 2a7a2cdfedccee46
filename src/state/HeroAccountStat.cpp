/*
 * Describes the account-wide bonuses, with the player they belong to.
 */
#include "state/HeroAccountStat.h"

#include "engine/base/Describe.h"

DESCRIBE(HeroAccountStat, nCSN, nAccountAtk, nAccountDef, nAccountHP, nAccountSpeed, nAccountCriticalDamage)
