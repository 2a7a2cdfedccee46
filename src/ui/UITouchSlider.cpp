/*
 * Sets the slider back to 0 when it is enabled or when the pointer did not drag; after a drag, the
 * click handler gets the slider and decides.
 */
#include "ui/UITouchSlider.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Slider.h"
#include "framework/UiElements.h"

COMPONENT(UITouchSlider, Component) FIELDS(sleepSlider);

void UITouchSlider::OnEnable() {
    UtilFunction::SetUI_Slider(sleepSlider, 0);
}

void UITouchSlider::Judge(const Pointer& pointer) {
    if (!pointer.isDragging)
        UtilFunction::SetUI_Slider(sleepSlider, 0);  // a tap moves it, too, but wakes nobody
    else if (sleepSlider && m_ClickHandler)
        m_ClickHandler(*sleepSlider);
}
