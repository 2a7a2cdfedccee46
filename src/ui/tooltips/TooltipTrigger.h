#pragma once
#include "engine/objects/Component.h"
#include "engine/screen/input/Pointer.h"

/// Base of what explains an element as long as a finger is on it.
class TooltipTrigger : public Component, public PressHandler, public HoverHandler {
public:
    /// Whether this element has asked for its tooltip.
    bool IsShowToolTip() const { return m_isShowToolTip; }

    void OnDisable() override;
    void OnPress(const Pointer&) override { PointerUpdate_ToolTip(true); }
    void OnEnter(const Pointer& pointer) override;
    void OnRelease(const Pointer& pointer) override;
    void OnLeave(const Pointer&) override { PointerUpdate_ToolTip(false); }

protected:
    explicit TooltipTrigger(float waitForHide) : WaitForHide(waitForHide) {}
    virtual void PointerUpdate_ToolTip(bool isShow);
    /// False when there is nothing to show.
    virtual bool OnShowToolTip() = 0;
    virtual void OnHideToolTip(float wait) = 0;

    float WaitForShow = 0, WaitForHide;  // seconds of game time

private:
    bool m_isShowToolTip = false;
};
