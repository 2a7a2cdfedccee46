/*
 * Measures the label's text and sizes a frame to it, capped at the size the text had on creation.
 */
#include "ui/UITextSizeAuto.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Label.h"

COMPONENT(UITextSizeAuto, Component)
FIELDS(m_TargetText, m_ResizeRect, isTextAutoSize, isCalcWidth, isCalcHeight);

void UITextSizeAuto::OnCreate() {
    if (!m_TargetText) m_TargetText = GetObject().Get<Label>();
    if (!m_TargetText) return;
    if (!m_ResizeRect) m_ResizeRect = &m_TargetText->GetObject();
    m_largest = m_TargetText->GetObject().Size();
    // A frame of 220 by 60 around a text of 200 by 40 keeps 20 by 20 on top. It is 0 when the text
    // is its own frame.
    m_frame = m_ResizeRect->Size() - m_largest;
    CalcTextSize();
}

void UITextSizeAuto::OnUpdate() {
    if (isTextAutoSize && GetText() != m_measured) CalcTextSize();
}

std::string UITextSizeAuto::GetText() const {
    return m_TargetText ? m_TargetText->GetText() : "";
}

void UITextSizeAuto::SetTextSize(const std::string& strText) {
    if (!m_TargetText) return;
    m_TargetText->SetText(strText);
    CalcTextSize();
}

void UITextSizeAuto::CalcTextSize() {
    m_measured = GetText();
    // The height is that of the text wrapped at its designed width, not at its present one.
    glm::vec2 text{m_TargetText->PreferredWidth(), m_TargetText->PreferredHeight(m_largest.x)};
    glm::vec2 size = glm::min(text, m_largest) + m_frame, now = m_ResizeRect->Size();
    m_ResizeRect->SetSize({isCalcWidth ? size.x : now.x, isCalcHeight ? size.y : now.y});
}
