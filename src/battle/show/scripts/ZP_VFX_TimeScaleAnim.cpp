/*
 * Remembers the game's speed when shown, so that ResetTimeScale can set it again after
 * SetTimeScale.
 */
#include "battle/show/scripts/ZP_VFX_TimeScaleAnim.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_VFX_TimeScaleAnim, Component) FIELDS(baseTimeScale) HANDLERS(SetTimeScale, ResetTimeScale);

void ZP_VFX_TimeScaleAnim::OnEnable() {
    refTimescale = Clock::TimeScale();
}

void ZP_VFX_TimeScaleAnim::SetTimeScale(float range) {
    // A remembered speed above baseTimeScale is replaced by the one in force now.
    if (refTimescale > baseTimeScale) refTimescale = Clock::TimeScale();
    Clock::SetTimeScale(range);
}

void ZP_VFX_TimeScaleAnim::ResetTimeScale() {
    Clock::SetTimeScale(refTimescale);
}
