#pragma once
#include <optional>

#include "engine/draw/Window.h"

/// Keeps in the settings how the player leaves the window. What the system makes of it by itself is not kept:
/// a screen that is too small for one day changes nothing.
class WindowMemory {
public:
    /// How the next one opens. What makes no sense there is left out.
    static Window::Settings Recall();

    /// Call it once a frame.
    void Watch(const Window& window);

private:
    glm::ivec2 m_size{0};
    double m_restsFrom = 0;              // real time; until then it may be on its way to another size
    std::optional<bool> m_wasMaximized;  // when it rested last
};
