/*
 * Answers whether a stage is cleared by asking the function given to SetClearedStages; until one
 * is set, every stage counts as cleared.
 */
#include "framework/StageChecks.h"

#include "engine/base/Static.h"

static Static<std::function<bool(int stage)>> s_isCleared;

void UtilFunction::SetClearedStages(std::function<bool(int stage)> isCleared) {
    *s_isCleared = std::move(isCleared);
}

bool UtilFunction::CheckGame_StageClear(int nOpenStageIndex, int /*typeMsgPopup*/) {
    return nOpenStageIndex < 1 || !*s_isCleared || (*s_isCleared)(nOpenStageIndex);
}
