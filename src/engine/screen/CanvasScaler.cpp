#include "engine/screen/CanvasScaler.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"

COMPONENT(CanvasScaler, Component) FIELDS(m_reference, m_match);

void CanvasScaler::SetReference(glm::vec2 size) {
    m_reference = size;
    OnEnable();
}

void CanvasScaler::SetMatch(float match) {
    m_match = match;
    OnEnable();
}

void CanvasScaler::OnEnable() {
    if (Ref<Canvas> canvas = GetObject().Get<Canvas>()) canvas->FitToWindow();
}

float CanvasScaler::Factor(glm::vec2 window) const {
    glm::vec2 factors = window / glm::max(m_reference, 1.f);
    if (m_match < 0) return std::min(factors.x, factors.y);
    // Between the two as their logarithms are, so that twice as wide and half as high cancel out.
    return std::exp2(glm::mix(std::log2(factors.x), std::log2(factors.y), std::min(m_match, 1.f)));
}

float CanvasScaler::Fit(glm::vec2 window) {
    return std::min(window.x / 1138, window.y / 640);
}
