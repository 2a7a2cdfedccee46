/*
 * Reports to CanvasElements that masks have changed when its object is placed.
 */
#include "engine/screen/Mask.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasElements.h"

COMPONENT(Mask, ScreenPart) FIELDS(m_softness);

void Mask::OnPlaced() {
    CanvasElements::MasksChanged();
}
