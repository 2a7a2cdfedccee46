/*
 * Cancels the parent's turn in each late update and keeps only its left or right.
 */
#include "battle/show/effects/FlatEffect.h"

#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(FlatEffect, Component) FIELDS(m_Mirrors);

void FlatEffect::OnLateUpdate() {
    Ref<Object> parent = GetObject().Parent();
    if (!parent) return;
    glm::mat3 above(parent->ToWorld());
    bool isMirrored = glm::determinant(above) < 0;  // as below a figure that looks to the left
    bool looksLeft = isMirrored || above[2].x < -0.1f * glm::length(above[2]);
    // A mirrored parent already turns the picture to the left, so the sign changes only where wish
    // and parent differ.
    GetObject().SetScale({(looksLeft && m_Mirrors) != isMirrored ? -1 : 1, 1, 1});
    SetWorldRotation(GetObject(), {1, 0, 0, 0});
}
