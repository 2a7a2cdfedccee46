#pragma once
#include "engine/base/Color.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/Component.h"

/// Draws the canvases that name it, at a depth of its own among all cameras. Scenes need one only to clear
/// what lies behind, or to order several canvases as one.
class ScreenCamera : public Component {
public:
    using Clear = Pass::Clear;

    float Depth() const { return m_depth; }
    void SetDepth(float depth) { m_depth = depth; }  // the lowest is drawn first
    Clear ClearMode() const { return m_clear; }
    void SetClearMode(Clear clear) { m_clear = clear; }
    const Color& Background() const { return m_background; }
    void SetBackground(const Color& color) { m_background = color; }

    /// The part of the window that it draws to, as shares: left, bottom, right, top.
    glm::vec4 Viewport() const { return m_viewport; }
    void SetViewport(glm::vec4 viewport) { m_viewport = viewport; }

    void OnEnable() override;
    void OnDisable() override;

protected:
    float m_depth = 0;
    Clear m_clear = Clear::DEPTH;
    Color m_background{0, 0, 0, 1};
    glm::vec4 m_viewport{0, 0, 1, 1};
};
