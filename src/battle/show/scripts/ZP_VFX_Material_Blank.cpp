/*
 * Restarts its time on each showing, writes the initial value, then every frame writes the curve's
 * value at the seconds passed to the material's blankName. Without a BoardPart on the object,
 * nothing is written.
 */
#include "battle/show/scripts/ZP_VFX_Material_Blank.h"

#include "engine/base/Clock.h"
#include "engine/board/BoardPart.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_VFX_Material_Blank, Component) FIELDS(blankName, matAlpha, initBlankValue);

void ZP_VFX_Material_Blank::OnEnable() {
    aniTime = 0;
    setPositionCurve(initBlankValue);
}

void ZP_VFX_Material_Blank::OnUpdate() {
    aniTime += Clock::Delta();
    setPositionCurve(matAlpha.Evaluate(aniTime));
}

void ZP_VFX_Material_Blank::setPositionCurve(float value) {
    if (Ref<BoardPart> part = GetObject().Get<BoardPart>()) part->OwnMaterial().SetFloat(blankName, value);
}
