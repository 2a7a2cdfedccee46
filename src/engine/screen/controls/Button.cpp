#include "engine/screen/controls/Button.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(Button, Selectable) FIELDS(click, hold, m_holdSeconds);

void Button::Click() {
    if (CanBeUsed()) click.Raise();
}

void Button::OnPress(const Pointer& pointer) {
    Selectable::OnPress(pointer);
    m_wasHeld = false;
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
    if (!m_wasHeld) Click();
}
