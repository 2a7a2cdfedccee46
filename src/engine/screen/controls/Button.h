#pragma once
#include "engine/objects/Event.h"
#include "engine/screen/controls/Selectable.h"

/// Tells its listeners when it was pressed and let go, or held down.
class Button : public Selectable, public ClickHandler {
public:
    Event<> click;
    /// After `HoldSeconds` of being held down. When anybody listens, no click follows.
    Event<> hold;

    float HoldSeconds() const { return m_holdSeconds; }
    void SetHoldSeconds(float seconds) { m_holdSeconds = seconds; }

    /// As if a player had pressed it; does nothing while it cannot be used.
    void Click();

    void OnPress(const Pointer& pointer) override;
    void OnRelease(const Pointer& pointer) override;
    void OnLeave(const Pointer& pointer) override;
    void OnClick(const Pointer& pointer) override;

protected:
    float m_holdSeconds = 0.5f;

private:
    bool m_wasHeld = false;
};
