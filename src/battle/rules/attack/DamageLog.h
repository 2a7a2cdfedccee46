#pragma once
#include "battle/field/GameManager.h"
#include "framework/Logging.h"

namespace UtilFunction {

/// One step of working out a blow or a heal, for who tunes them. Costs nothing while the switch is off.
template <class... Values>
void DamageLog(std::string_view format, const Values&... values) {
    if (GameManager::IsDamageLog()) LogWarning(Format(format, values...));
}

}  // namespace UtilFunction
