#include "framework/StageChecks.h"

// Stages and what the player has cleared of them are not known yet: then everything counts as cleared.
bool UtilFunction::CheckGame_StageClear(int /*nOpenStageIndex*/, int /*typeMsgPopup*/) {
    return true;
}
