/*
 * Describes the fields of IngameSettingData in the struct's own order.
 */
#include "state/account/IngameSettingData.h"

#include "engine/base/Describe.h"

DESCRIBE(IngameSettingData, nKey, nTargetType, nUseSkillHPPecent)
