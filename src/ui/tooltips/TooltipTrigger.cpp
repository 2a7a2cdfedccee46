#include "ui/tooltips/TooltipTrigger.h"

#include "engine/objects/ComponentClass.h"

COMPONENT(TooltipTrigger, Component) FIELDS(WaitForShow, WaitForHide);

void TooltipTrigger::PointerUpdate_ToolTip(bool isShow) {
    if (isShow == m_isShowToolTip) return;
    m_isShowToolTip = isShow && OnShowToolTip();
    if (!isShow) OnHideToolTip(WaitForHide);
}

void TooltipTrigger::OnDisable() {
    if (std::exchange(m_isShowToolTip, false)) OnHideToolTip(0);
}
