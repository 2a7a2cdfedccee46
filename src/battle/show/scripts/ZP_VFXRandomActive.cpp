/*
 * Draws a number from 0 to 100 on each showing and hides the object if it is above ActivePercent.
 */
#include "battle/show/scripts/ZP_VFXRandomActive.h"

#include "engine/base/Random.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_VFXRandomActive, Component) FIELDS(ActivePercent) HANDLERS(SetActiveFX);

void ZP_VFXRandomActive::SetActiveFX() {
    GetObject().SetActive(Random::Range(0.f, 100.f) <= ActivePercent);
}
