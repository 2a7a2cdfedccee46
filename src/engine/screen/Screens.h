#pragma once
#include <functional>
#include <glm/vec2.hpp>
#include <vector>

struct Pass;
struct Picture;
class Window;

/// The screens as a whole: takes the input, layout and drawing steps of the frame, and gives every scene's
/// root its canvas.
class Screens {
public:
    /// Registers the steps. Without a window nothing is drawn, and the screen is `size` pixels large: for
    /// tests.
    static void Start(Window* window, glm::vec2 size = {1138, 640});
    static void Stop();

    static glm::vec2 Size();  // of the window, in pixels
    /// Called while the window has another size than before.
    static void SetSize(glm::vec2 size);

    static bool IsQuitAsked();

    /// Boards and figures add what their cameras draw, each frame.
    using AddPasses = std::function<void(std::vector<Pass>&)>;
    static void AlsoDraw(AddPasses add);

    /// The next frame's picture, for photos and tests; empty without a window.
    static void Capture(std::function<void(const Picture&)> take);
};
