/*
 * Carries the window's size and state from one run to the next through the settings. Recall reads
 * them before the window opens, and Watch looks at the window in each frame. Watch waits until the
 * size has rested for 0.3 seconds and then acts once, until the size changes again.
 */
#include "boot/WindowMemory.h"

#include "engine/base/Clock.h"
#include "engine/base/Settings.h"

Window::Settings WindowMemory::Recall() {
    auto isSide = [](int points) { return points >= 200 && points <= 16384; };
    Window::Settings settings;
    int width = Settings::GetInt("WindowWidth"), height = Settings::GetInt("WindowHeight");
    // Both sides have to fit, or neither is used: 1280 by 100 leaves the default size.
    if (isSide(width) && isSide(height)) {
        settings.width = width;
        settings.height = height;
    }
    settings.isMaximized = Settings::GetInt("WindowMaximized") > 0;
    settings.fillsScreen = Settings::GetInt("FullScreen") > 0;
    return settings;
}

void WindowMemory::Watch(const Window& window) {
    Settings::SetInt("FullScreen", window.FillsScreen());  // writes only a change
    constexpr double REST = 0.3;                           // seconds
    if (m_size != window.Size()) {
        m_size = window.Size();
        // Each further change moves the moment on, so dragging an edge stores one size at its end,
        // not one per frame.
        m_restsFrom = Clock::RealTime() + REST;
    }
    // A hidden window keeps its moment, so the work is done once it is seen again.
    if (Clock::RealTime() < m_restsFrom || window.IsHidden()) return;
    // No time reaches infinity: nothing more happens until a new size sets the moment.
    m_restsFrom = std::numeric_limits<double>::infinity();

    bool isFirst = !m_wasMaximized, isMaximized = window.IsMaximized();
    bool isSwitched = std::exchange(m_wasMaximized, isMaximized) != isMaximized;
    // The first rest only notes the state, since the size is then the one the system gave at
    // opening, not one the player chose.
    if (isFirst) return;
    if (isSwitched) Settings::SetInt("WindowMaximized", isMaximized);
    // The size from before stays stored, so that the window has one to return to from the full
    // screen.
    if (isMaximized || window.FillsScreen()) return;
    Settings::SetInt("WindowWidth", m_size.x);
    Settings::SetInt("WindowHeight", m_size.y);
}
