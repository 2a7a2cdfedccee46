/*
 * Puts the slider back to 0 on each showing, and sends leaving, release and drop through one check
 * that either resets it or hands it to the click handler.
 */
#include "ui/overlays/UITouchSlider.h"

#include "engine/base/Format.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/controls/Slider.h"
#include "framework/Logging.h"
#include "framework/elements/UiElements.h"

COMPONENT(UITouchSlider, Component) FIELDS(sleepSlider);

void UITouchSlider::OnEnable() {
    UtilFunction::SetUI_Slider(sleepSlider, 0);
}

void UITouchSlider::Judge(const char* notice, const Pointer& pointer) {
    if (!sleepSlider) return;
    if (!pointer.isDragging) return sleepSlider->SetValue(0);  // a tap moves it, too, but wakes nobody
    UtilFunction::Log(
        Format("UITouchSlider::{0}(), {1}, {2}", notice, pointer.dragged->Name(), sleepSlider->GetValue()));
    // Three pointer events lead here and none resets the slider, so the handler must bear being
    // called more than once.
    if (m_ClickHandler) m_ClickHandler(*sleepSlider);
}
