/*
 * Sets the listed objects to scale 0 on creation, then starts a delayed growing routine for each
 * in OnStart. OnDisable sets full size at once, so objects hidden while growing are complete when
 * shown again.
 */
#include "ui/effects/UIScaleObject.h"

#include "engine/base/Describe.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"

using st_UiScale = UIScaleObject::st_UiScale;
DESCRIBE(st_UiScale, uiScale, toScale, duration, delay)
COMPONENT(UIScaleObject, Component) FIELDS(listScale);

void UIScaleObject::OnCreate() {
    SetScales(false);
}

void UIScaleObject::OnStart() {
    for (auto& entry : listScale)
        StartRoutine(UtilFunction::ScaleRoutine(entry.delay, entry.duration, entry.toScale, entry.uiScale));
}

void UIScaleObject::OnDisable() {
    SetScales(true);  // nobody goes on with what was growing
}

void UIScaleObject::SetScales(bool areGrown) {
    // One number serves for all three axes.
    for (auto& entry : listScale)
        if (entry.uiScale) entry.uiScale->SetScale(glm::vec3(areGrown ? entry.toScale : 0));
}
