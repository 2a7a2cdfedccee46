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

    /// One that pays, gives up or answers a question. It takes no tap of a series that began before the
    /// player could see it: see `TapSeries`.
    bool IsCareful() const { return m_IsCareful; }
    void SetCareful(bool careful) { m_IsCareful = careful; }
    /// Something else stands here now, and the player has to look anew.
    void Renew();

    /// As if a player had pressed it; does nothing while it cannot be used.
    void Click();

    void OnEnable() override;
    void OnPress(const Pointer& pointer) override;
    void OnRelease(const Pointer& pointer) override;
    void OnLeave(const Pointer& pointer) override;
    void OnClick(const Pointer& pointer) override;

protected:
    /// Whether the tap that has come may count.
    bool IsMeant();

    float m_holdSeconds = 0.5f;
    bool m_IsCareful = false;

private:
    bool m_wasHeld = false;
    float m_cameAt = 0;  // on the LogTime clock
};
