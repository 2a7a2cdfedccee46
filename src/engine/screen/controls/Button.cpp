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
    EndHold();
    m_wasHeld = false;
    if (!IsMeant()) return;
    Selectable::OnPress(pointer);
    if (!hold.IsEmpty() && CanBeUsed()) m_holding = StartRoutine(AwaitHold());
}

/// In real time, for a battle that stands still may lie below. `RealSeconds` would count the frame before the
/// touch, too, which may have been a long one.
Routine Button::AwaitHold() {
    const double due = Clock::RealTime() + m_holdSeconds;
    while (Clock::RealTime() < due) co_await NextFrame();
    m_wasHeld = true;
    if (CanBeUsed()) hold.Raise();
}

void Button::EndHold() {
    if (m_holding) m_holding->Stop();
}

void Button::OnRelease(const Pointer& pointer) {
    EndHold();
    Selectable::OnRelease(pointer);
}

void Button::OnLeave(const Pointer& pointer) {
    EndHold();
    Selectable::OnLeave(pointer);
}

void Button::OnClick(const Pointer&) {
    if (!m_wasHeld && IsMeant()) Click();
}
