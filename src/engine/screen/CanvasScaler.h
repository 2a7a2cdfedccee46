#pragma once
#include "engine/objects/Component.h"

/// Says how large a unit is on the canvas of the same object. Without one, the whole design of 1138 × 640
/// fits into the window.
class CanvasScaler : public Component {
public:
    static constexpr float FIT = -1;

    glm::vec2 Reference() const { return m_reference; }
    void SetReference(glm::vec2 size);

    /// 0: the window is as wide as the reference size; 1: as high; in between: in between; FIT: it shows all
    /// of the reference size.
    float Match() const { return m_match; }
    void SetMatch(float match);

    /// Pixels in a unit for a window of this size.
    float Factor(glm::vec2 window) const;

    /// The factor at which the whole design fits.
    static float Fit(glm::vec2 window);

    void OnEnable() override;

protected:
    glm::vec2 m_reference{1138, 640};
    float m_match = FIT;
};
