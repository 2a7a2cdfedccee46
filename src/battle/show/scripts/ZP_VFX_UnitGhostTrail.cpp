/*
 * Lowers its own opacity by 1 over unitLife seconds and destroys its object when none is left.
 */
#include "battle/show/scripts/ZP_VFX_UnitGhostTrail.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_VFX_UnitGhostTrail, PictureOnBoard) FIELDS(unitLife);

void ZP_VFX_UnitGhostTrail::OnUpdate() {
    if (unitLife <= 0) return;
    opacity -= Clock::Delta() / unitLife;
    if (opacity <= 0) GetObject().Destroy();
}
