#pragma once
#include "battle/field/Cue.h"
#include "battle/show/IngameRewardGroupData.h"

/// A missile that is only seen: the attack keeps its own time.
struct Missile {
    Ref<PlayerBase> shooter, target;
    int skillID = 0, effectKey = 0;  // that row of DataVFX_VFX names its template, and the node it leaves
    DataHero_SkillBase::SkillEffectNodeType aim{};  // the node of the target
    float speed = 0;
    float hitDistance = 0;  // so near, it has arrived
};

/// The effects that attacks and deaths ask for. A number after the units is the skill's row of DataVFX_VFX.
struct StrikeCues {
    using Unit = Ref<PlayerBase>;

    Cue<Unit, int, bool> AttackerSkillEffect;  // true: on its second weapon
    Cue<Unit, Unit, int> TargetSKillEffect;    // of the first, on the second
    Cue<Unit, Ref<Hex>, int> HexSKillEffect;
    Cue<Unit> CutscenceSkillEffect;  // of its selected skill
    Cue<Missile> ShootArrow;

    // After a delay, the template of that name: with a sound, an amount and a sound, or several things.
    Cue<float, std::string, Unit, std::string> showDeadEffect;
    Cue<float, std::string, Unit, int, std::string> showResouceEffect;
    Cue<float, std::string, Unit, IngameRewardGroupData> showResouceGroupEffect;
};

extern Static<StrikeCues> g_Strike;
