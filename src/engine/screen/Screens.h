#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <vector>

class Canvas;
class ScreenCamera;
class Window;
struct Pass;
struct Picture;

/// All canvases together: takes the input, layout and drawing steps of the frame, and gives every scene's
/// root a canvas of its own, unless that stands in space.
class Screens {
public:
    /// Registers the steps. Without a window nothing is drawn, and the screen is `size` pixels large.
    static void Start(Window* window, glm::vec2 size = {1138, 640});

    static glm::vec2 Size();  // of the window, in pixels
    static void SetSize(glm::vec2 size);
    static void Resize(glm::ivec2 size);  // the window, too

    /// Whether somebody asked the window to close.
    static bool IsQuitAsked();

    /// The keyboard of a phone, while a field takes text.
    static void ShowKeyboard(bool show);
    /// Where that field's caret stands, in pixels.
    static void SetTextPlace(glm::vec2 min, glm::vec2 max);

    /// What else draws, such as boards, adds its passes here, in each frame.
    using AddPasses = std::function<void(std::vector<Pass>&)>;
    static void AlsoDraw(AddPasses add);

    /// Gives the picture of the next frame that is drawn.
    static void Capture(std::function<void(Picture)> take);
    /// Draws everything into the window without showing it; the frame does so by itself.
    static void DrawInto(const Window& window);

    /// The active canvases from back to front.
    static std::vector<Canvas*> InOrder();

private:
    friend class Canvas;
    friend class ScreenCamera;
    static void Add(Canvas& canvas);
    static void Remove(Canvas& canvas);
    static void Add(ScreenCamera& camera);
    static void Remove(ScreenCamera& camera);
    static void TakeInput();
    static void LayOut();
    static void Draw();
    static std::vector<Pass> Passes();
};
