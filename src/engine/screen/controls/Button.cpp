#include "engine/screen/controls/Button.h"

#include "engine/base/Clock.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/input/TapSeries.h"

COMPONENT(Button, Selectable) FIELDS(click, hold, m_holdSeconds, m_IsCareful, m_IsPrecious);

void Button::OnEnable() {
    Selectable::OnEnable();
    Renew();
}

void Button::Renew() {
    m_cameAt = Clock::LogTime();
}

bool Button::IsMeant() {
    Care care = m_IsPrecious ? Care::PRECIOUS : Care::CAREFUL;
    return !IsCareful() || TapSeries::IsMeantFor(GetObject(), m_cameAt, care);
}

void Button::Click() {
    if (CanBeUsed()) click.Raise();
}

void Button::OnPress(const Pointer& pointer) {
    m_wasHeld = false;
    if (!IsMeant()) return;
    Selectable::OnPress(pointer);
    if (hold.IsEmpty() || !CanBeUsed()) return;
    CallLater("hold", m_holdSeconds, [this] {
        m_wasHeld = true;
        if (CanBeUsed()) hold.Raise();
    });
}

void Button::OnRelease(const Pointer& pointer) {
    CancelCall("hold");
    Selectable::OnRelease(pointer);
}

void Button::OnLeave(const Pointer& pointer) {
    CancelCall("hold");
    Selectable::OnLeave(pointer);
}

void Button::OnClick(const Pointer&) {
    if (!m_wasHeld && IsMeant()) Click();
}
