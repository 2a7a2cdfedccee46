/*
 * Slides a rectangle between its own place and one full canvas height away; showing and hiding use
 * the same two points in opposite order.
 */
#include "framework/motions/SSuGUIVerticalSlideAnimation.h"

#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "engine/screen/Canvas.h"

ENUM_NAMES(SSDirection, FROM_BOTTOM, FROM_TOP);
COMPONENT(SSuGUIVerticalSlideAnimation, SSuGUIBaseAnimation) FIELDS(m_Direction);

glm::vec2 SSuGUIVerticalSlideAnimation::Outside() const {
    Ref<Canvas> canvas = GetObject().FindAbove<Canvas>();
    float height = canvas ? canvas->GetObject().Size().y : 0;
    // Upwards is positive: with a height of 800, FROM_TOP starts at 800 and FROM_BOTTOM at -800.
    // Without a canvas both are 0, and it stays in place.
    return {0, m_Direction == SSDirection::FROM_TOP ? height : -height};
}

void SSuGUIVerticalSlideAnimation::PlayShow() {
    Slide(AnimType::SHOW, Outside(), {0, 0});
}
void SSuGUIVerticalSlideAnimation::PlayHide() {
    Slide(AnimType::HIDE, {0, 0}, Outside());
}
