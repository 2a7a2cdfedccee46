#pragma once
#include "util/hero/ElementRelation.h"

class PlayerBase;

namespace UtilFunction {

/// How well a blow lands in this turn: the attacker's rates against the target's rolls.
AttackStateType GetAttackStateType(ElementRelationType eElementRelationType, const PlayerBase& sAttacker,
                                   const PlayerBase& sOtherPlayer);

std::string_view NameOf(AttackStateType state);  // for logs

}  // namespace UtilFunction
