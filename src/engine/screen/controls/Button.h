#pragma once
#include "engine/objects/Event.h"
#include "engine/screen/controls/Selectable.h"

/// Tells its listeners when it was pressed and let go, or held down.
class Button : public Selectable, public ClickHandler {
public:
    Event<> click;
    /// After `HoldSeconds` of real time on which it was held down. When anybody listens, no click follows.
    Event<> hold;

    float HoldSeconds() const { return m_holdSeconds; }
    void SetHoldSeconds(float seconds) { m_holdSeconds = seconds; }

    /// One that pays, gives up or answers a question. It takes no tap of a series that began before the
    /// player could see it: see `TapSeries`. Who answers a question is asked for more.
    bool IsCareful() const { return (m_IsCareful || m_IsPrecious) && !m_takesAll; }
    bool IsPrecious() const { return m_IsPrecious; }
    void SetCareful(bool careful) { m_IsCareful = careful; }
    /// While a lesson shows it: whoever taps his way through is to press it, however fast he comes.
    void TakeAllTaps(bool all) { m_takesAll = all; }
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
    /// Whether the tap that has come may count. One that may not leaves no trace on the button.
    bool IsMeant();

    float m_holdSeconds = 0.5f;
    bool m_IsCareful = false, m_IsPrecious = false;

private:
    Routine AwaitHold();
    void EndHold();

    Ptr<RunningRoutine> m_holding;  // while the finger is on it
    bool m_wasHeld = false;
    bool m_takesAll = false;
    float m_cameAt = 0;  // on the LogTime clock
};
