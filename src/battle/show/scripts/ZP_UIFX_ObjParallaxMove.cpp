/*
 * Each frame sets the anchor offset to the original one plus a share of the target's world
 * position, so nothing adds up over time.
 */
#include "battle/show/scripts/ZP_UIFX_ObjParallaxMove.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_UIFX_ObjParallaxMove, Component) FIELDS(ParallaxFactor, TopDownHold, TargetObject);

void ZP_UIFX_ObjParallaxMove::OnCreate() {
    OriginalPos = GetObject().GetAnchors().offset;
}

void ZP_UIFX_ObjParallaxMove::OnUpdate() {
    if (!TargetObject) return;
    glm::vec2 way = glm::vec2(TargetObject->WorldPosition()) * glm::vec2(1, TopDownHold ? 0 : 1);
    Anchors anchors = GetObject().GetAnchors();
    // With a factor of 4, a target at x 100 shifts the layer by 25.
    anchors.offset = ParallaxFactor == 0 ? OriginalPos : OriginalPos + way / ParallaxFactor;
    GetObject().SetAnchors(anchors);
}
