/*
 * Keeps the camera listed with Screens while it is enabled; each listed camera gets a pass, even
 * without canvases.
 */
#include "engine/screen/ScreenCamera.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Screens.h"

using Clear = Pass::Clear;
ENUM_NAMES(Clear, NOTHING, DEPTH, COLOR);
COMPONENT(ScreenCamera, Component) FIELDS(m_depth, m_clear, m_background, m_viewport);

void ScreenCamera::OnEnable() {
    Screens::Add(*this);
}

void ScreenCamera::OnDisable() {
    Screens::Remove(*this);
}
