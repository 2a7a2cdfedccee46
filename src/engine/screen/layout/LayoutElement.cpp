/*
 * Marks the surrounding layouts when what this element says may have changed. Switching it on or
 * off counts too, since Measure passes over inactive components.
 */
#include "engine/screen/layout/LayoutElement.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/layout/LayoutPart.h"

COMPONENT(LayoutElement, Component)
FIELDS(m_ignore, m_minWidth, m_minHeight, m_preferredWidth, m_preferredHeight, m_flexibleWidth,
       m_flexibleHeight);

void LayoutElement::SetIgnored(bool ignored) {
    m_ignore = ignored;
    LayoutPart::Mark(GetObject());
}

void LayoutElement::Set(float& field, float value) {
    // The exchange stores the value and yields the old one, so setting an equal number marks
    // nothing.
    if (std::exchange(field, value) != value) LayoutPart::Mark(GetObject());
}

void LayoutElement::OnEnable() {
    LayoutPart::Mark(GetObject());
}
void LayoutElement::OnDisable() {
    LayoutPart::Mark(GetObject());
}
