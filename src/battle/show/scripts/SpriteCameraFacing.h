#pragma once
#include "engine/objects/Component.h"

/// Turns its object to the camera of its board, with all that hangs below it.
class SpriteCameraFacing : public Component {
public:
    enum class Axis { up, down, left, right };

    bool reverseFace = false;  // it shows its back

    void OnLateUpdate() override;

protected:
    Axis axis = Axis::up;  // where its top is in the picture
};
