#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <string>

#include "engine/draw/InputEvent.h"
#include "engine/draw/Picture.h"

class Sprite;

/// The one window with its drawing context, and the events that arrive there. Main thread only.
class Window {
public:
    struct Settings {
        std::string title = "Tarrowind";
        int width = 1138;  // in the system's points
        int height = 640;
        bool isMaximized = false;  // so is one that does not fit its screen with a title bar
        bool fillsScreen = false;
        bool isOffscreen = false;    // draws the same picture without a display
        bool waitsForScreen = true;  // a frame takes as long as the screen shows it
    };

    Window() = default;
    ~Window() { Close(); }
    Window(const Window&) = delete;
    Window& operator=(const Window&) = delete;

    /// False, with one line in the log, when there is no display or nothing to draw with.
    bool Open(const Settings& settings);
    void Close();

    /// Of the picture that is drawn for it, in pixels; touches count in them, too. At `Quality::LOW` there is
    /// no more than one for each unit of the design, and the window enlarges the picture. A RESIZED event
    /// follows each change.
    int Width() const { return m_width; }
    int Height() const { return m_height; }
    /// Its own pixels, which on a phone are finer than the system's points.
    glm::ivec2 Surface() const { return m_surface; }
    /// Gives the window another size, in points, as the player does when he pulls at its edge.
    void Resize(int width, int height);

    void SetIcon(const Sprite& sprite);

    glm::ivec2 Size() const;  // in points
    /// While it fills the screen: whether it will be afterwards.
    bool IsMaximized() const;
    /// F11 and the left Alt with Enter switch it, and nobody else hears of them.
    bool FillsScreen() const;

    bool IsHidden() const;  // nobody can see it
    /// Rises when the system has lost what the window showed.
    int Exposures() const { return m_exposures; }

    /// Hands over everything that arrived since the last call.
    void Poll(const std::function<void(const InputEvent&)>& take);

    /// Shows what was drawn.
    void Swap();

    /// The frame as drawn so far; call it before `Swap`.
    Picture Capture() const;

    /// Opens and closes the keyboard of a phone; TEXT and COMPOSE events arrive only in between.
    void StartText();
    void StopText();
    /// Where the text is typed, in pixels from the bottom left: lists of characters open beside it.
    void SetTextPlace(glm::vec2 min, glm::vec2 max);

    /// Frames that its screen shows in a second; 0 when it does not say.
    int ScreenRate() const;

private:
    void ReadSize();
    void FillScreen(bool isFull);

    void* m_window = nullptr;
    void* m_context = nullptr;
    glm::ivec2 m_surface{0};
    int m_width = 0;
    int m_height = 0;
    bool m_isEnlarged = false;
    bool m_wasMaximized = false;  // before it filled the screen; the system may forget it meanwhile
    int m_exposures = 0;
    int m_screenKey = 0;  // has switched the full screen; the game does not hear of it until it is released
};
