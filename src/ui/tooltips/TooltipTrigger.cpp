/*
 * Turns pointer events into show and hide calls of the subclass, with `m_isShowToolTip` deciding
 * whether an event changes anything.
 */
#include "ui/tooltips/TooltipTrigger.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(TooltipTrigger, Component) FIELDS(WaitForShow, WaitForHide);

void TooltipTrigger::PointerUpdate_ToolTip(bool isShow) {
    if (isShow == m_isShowToolTip) return;
    // A subclass that answers false leaves the flag down, so the next press or enter asks it
    // again.
    m_isShowToolTip = isShow && OnShowToolTip();
    if (!isShow) OnHideToolTip(WaitForHide);
}

void TooltipTrigger::OnDisable() {
    if (std::exchange(m_isShowToolTip, false)) OnHideToolTip(0);
}

void TooltipTrigger::OnEnter(const Pointer& pointer) {
    if (!pointer.isDragging) PointerUpdate_ToolTip(true);
}

void TooltipTrigger::OnRelease(const Pointer& pointer) {
    // Read first, because the next call clears the flag.
    bool wasShown = m_isShowToolTip;
    PointerUpdate_ToolTip(false);
    if (wasShown && pointer.isDragging) OnHideToolTip(0);  // the element moves away under it
}
