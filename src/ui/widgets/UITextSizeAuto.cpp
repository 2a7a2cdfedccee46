/*
 * Measures a label's text and resizes the frame to it. The label's designed size is the upper
 * limit, and what the frame has beyond it stays constant. Both must be read before the first
 * resize, so the ways in go through FindObjects, which does its work once.
 */
#include "ui/widgets/UITextSizeAuto.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"

COMPONENT(UITextSizeAuto, Component)
FIELDS(m_TargetText, m_ResizeRect, isTextAutoSize, isCalcWidth, isCalcHeight);

/// Also before it is shown: a popup gets its texts first.
void UITextSizeAuto::FindObjects() {
    // The flag is set even if no label turns up, so a label added later is not found.
    if (std::exchange(isFindObjects, true)) return;
    if (!m_TargetText) m_TargetText = GetObject().Get<Label>();
    if (!m_TargetText) return;
    if (!m_ResizeRect) m_ResizeRect = &m_TargetText->GetObject();
    targetMaxSize = m_TargetText->GetObject().Size();
    vecOffsetSize = m_ResizeRect->Size() - targetMaxSize;
}

void UITextSizeAuto::OnUpdate() {
    // Without a label both texts are empty, so CalcTextSize, which needs one, is not reached.
    if (isTextAutoSize && GetText() != strBeforeText) CalcTextSize();
}

std::string UITextSizeAuto::GetText() {
    FindObjects();
    return m_TargetText ? m_TargetText->GetText() : "";
}

void UITextSizeAuto::SetTextSize(const std::string& strText) {
    FindObjects();
    if (!m_TargetText) return;
    m_TargetText->SetText(strText);
    CalcTextSize();
}

void UITextSizeAuto::CalcTextSize() {
    strBeforeText = GetText();
    glm::vec2 text{m_TargetText->PreferredWidth(), m_TargetText->PreferredHeight(targetMaxSize.x)};
    // For example, a label of 200 by 60 in a frame of 220 by 80 leaves an offset of 20 by 20. A
    // text measuring 260 by 50 is held to 200 by 50, and the frame becomes 220 by 70.
    glm::vec2 size = glm::min(text, targetMaxSize) + vecOffsetSize, now = m_ResizeRect->Size();
    m_ResizeRect->SetSize({isCalcWidth ? size.x : now.x, isCalcHeight ? size.y : now.y});
}
