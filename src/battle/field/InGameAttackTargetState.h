#pragma once
#include "util/hero/ElementRelation.h"

namespace StructInGame {

/// What one attack did to one target. The conditions of its side effects ask it.
struct InGameAttackTargetState {
    bool bDead = false;
    bool bRevive = false;  // fell, and will rise again
    bool bTargetSleepState = false;
    bool bRevengeAttack = false;  // the blow is a counter-attack
    UtilFunction::AttackStateType eAttackStateType{};
    int nDamage = 0;

    // Its effects: before the blow, after it, and after the side effects so far.
    int nBeforeAttackBuffCount = 0, nBeforeAttackDeBuffCount = 0;
    int nInitBuffCount = 0, nInitDeBuffCount = 0;
    int nCurrentBuffCount = 0, nCurrentDeBuffCount = 0;
};

}  // namespace StructInGame

using StructInGame::InGameAttackTargetState;
