/*
 * Starts two timers on each showing: one hides this object, the other shows the sub-object.
 */
#include "battle/show/scripts/ZP_VFXDeActive.h"

#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(ZP_VFXDeActive, Component) FIELDS(VFXDeActiveTime, VFXActiveSubObj, VFXSubOBJActiveTime);

void ZP_VFXDeActive::OnEnable() {
    StartRoutine(UtilFunction::ActiveRoutine(VFXDeActiveTime, false, this));
    if (!VFXActiveSubObj) return;
    // Hidden first, since it may still be active from the last showing.
    VFXActiveSubObj->SetActive(false);
    StartRoutine(UtilFunction::ActiveRoutine(VFXSubOBJActiveTime, true, VFXActiveSubObj));
}
