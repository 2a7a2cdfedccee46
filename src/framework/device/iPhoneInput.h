#pragma once
#include <glm/vec2.hpp>

/// The touch of one finger, for code that asks each frame what it is doing. `iPhoneTouchMouse` keeps it.
struct iPhoneTouch {
    enum Phase { Began, Moved, Stationary, Ended, Cancelled };

    int fingerId = 0;
    glm::vec2 position{0, 0}, deltaPosition{0, 0};  // pixels; since the last frame
    glm::vec2 startpos{0, 0};
    float deltaTime = 0;  // when it last changed, in seconds since the start
    int tapCount = 0;
    Phase phase = Cancelled;
};

namespace iPhoneInput {

/// There is only one, whatever the index.
const iPhoneTouch& GetTouch(int index = 0);
int touchCount();  // 1 from its beginning until the frame after its end

}  // namespace iPhoneInput
