#pragma once
#include "engine/base/Record.h"
#include "state/Defaults.h"

/// How the automatic battle plays one kind of stage. The device keeps these.
struct IngameSettingData : Record {
    int nKey = 0;
    int nTargetType = 0;
    int nUseSkillHPPecent = _tagDEFAULT::INGAME_SETTING_USEHP_PECENT;  // skills are used below this health
};
