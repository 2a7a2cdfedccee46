#pragma once

namespace UtilFunction {

/// Whether the device has too little memory for the scenes of raid bosses. `maxCount` plays no part.
bool CheckLowRaidBossMemory(int maxCount = 0);

}  // namespace UtilFunction
