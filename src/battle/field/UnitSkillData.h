#pragma once
#include <string>
#include <vector>

/// One skill slot of a unit. The delays are seconds; those of the target count from the moment of the blow.
struct UnitSkillData {
    int nSkillID = 0;
    int nRemainTurn = 0;        // until it can be used again
    int nTempAddSkillCool = 0;  // a change of that, held back until the unit's turn ends
    int nCoolTime = 0;
    std::string sIcon;
    int nLeaderSkill = 0;  // above 0: a leader skill, which has no card
    bool m_bLock = false;  // the hero is not awakened far enough

    int nVFXID = 0;
    float nVFX_my_delay = 0;
    std::vector<float> lVFX_tg_delay, lVFX_tg_motion_delay;
    float nVFX_tg_text_delay = 0;
    float nVFX_tg_delay_distance = 0;  // more for each field from the main target
    float nVFX_turnend_delay = 1;
};
