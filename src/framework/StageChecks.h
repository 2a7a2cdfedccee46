#pragma once

namespace UtilFunction {

/// Whether the player has cleared that stage; there is nothing to clear below 1. `typeMsgPopup` above 0 tells
/// the player when not. Answered in `util/`, where the player's state is known.
bool CheckGame_StageClear(int nOpenStageIndex, int typeMsgPopup);

}  // namespace UtilFunction
