/*
 * Scales the object on press and restores the scale noted at creation on release.
 */
#include "ui/ButtonHitScale.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"

COMPONENT(ButtonHitScale, Component) FIELDS(scaleDown);

void ButtonHitScale::OnCreate() {
    m_scale = GetObject().Scale();
}

// An object switched off while held down would otherwise come back small.
void ButtonHitScale::OnDisable() {
    GetObject().SetScale(m_scale);
}

void ButtonHitScale::OnPress(const Pointer&) {
    // Starts from the noted scale, not the present one, so repeated presses do not add up.
    GetObject().SetScale(m_scale * scaleDown);
}

void ButtonHitScale::OnRelease(const Pointer&) {
    GetObject().SetScale(m_scale);
}
