/*
 * Gives the kinds of motion their names for traces, and shifts a rectangle by changing the offset
 * of its anchors alone.
 */
#include "framework/motions/SSMotion.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(SSMotion, Component);

const char* Name(AnimType type) {
    // Indexed by the enum's value, so the order must stay that of `AnimType`: SHOW_BACK is 2, the
    // third name.
    constexpr const char* NAMES[] = {"NO_ANIM", "SHOW", "SHOW_BACK", "HIDE", "HIDE_BACK"};
    return NAMES[static_cast<int>(type)];
}

void SSMotion::SetOffset(glm::vec2 offset) {
    Anchors anchors = GetObject().GetAnchors();
    anchors.offset = offset;
    GetObject().SetAnchors(anchors);
}
