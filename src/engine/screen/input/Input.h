#pragma once
#include <glm/vec2.hpp>
#include <string_view>
#include <vector>

#include "engine/draw/InputEvent.h"

/// What fingers and keys do in this frame, for those who look for themselves: boards, tutorials, the back
/// key. Elements of screens are told by `Touch`.
namespace Input {

struct Finger {
    int64_t id = 0;
    glm::vec2 position{0, 0};  // pixels from the bottom left of the window
    glm::vec2 delta{0, 0};     // since the last frame
    bool isNew = false;        // came down in this frame
    bool hasLeft = false;      // left in this frame
};

/// All that are down, and those that left in this frame.
const std::vector<Finger>& Fingers();
/// Of the finger or the mouse that moved last, also after it has left.
glm::vec2 Position();
bool IsPressed();   // a finger came down in this frame
bool IsReleased();  // one left in this frame
bool IsDown();

/// Whether the back key went down in this frame and nobody has used it yet.
bool IsBackPressed();
/// Keeps the back key of this frame from others.
void UseBack();
bool IsKeyPressed(Key key);

/// Everything that arrived for this frame, in order.
const std::vector<InputEvent>& Events();

/// Adds an event to the next frame, as the window does.
void Add(const InputEvent& event);
// Steps of the frame: takes over what was added; then brings it to the elements of screens.
void BeginFrame();
void Deliver();

/// Who gets typed text and keys; one at a time.
class Taker {
public:
    virtual void OnInput(const InputEvent& event) = 0;
    /// Another one got the keys, or nobody.
    virtual void OnFocusLost() = 0;

protected:
    ~Taker() = default;
};
void SetFocus(Taker* taker);
Taker* Focus();

}  // namespace Input
