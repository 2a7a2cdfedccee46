#pragma once
#include <functional>

#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

class Slider;

/// For the slider that wakes the sleeping screen: stands on the panel around it, and tells how far it was
/// drawn when the finger lets go or leaves the panel. The slider begins at 0 whenever it is shown.
class UITouchSlider : public Component, public PressHandler, public HoverHandler, public DropHandler {
public:
    std::function<void(Slider& slider)> m_ClickHandler;  // make it with `Safe(…)`

    void OnEnable() override;
    void OnLeave(const Pointer& pointer) override { Judge("OnPointerExit", pointer); }
    void OnRelease(const Pointer& pointer) override { Judge("OnPointerUp", pointer); }
    void OnDrop(const Pointer& pointer) override { Judge("OnDrop", pointer); }

protected:
    void Judge(const char* notice, const Pointer& pointer);

    Ref<Slider> sleepSlider;
};
