#pragma once
#include "engine/objects/Component.h"
#include "framework/scenes/NoParamCallback.h"

/// Brings the screen into landscape before the client starts: call `ForceLandscapeLeft`, and wait until
/// `isLandscape`.
class ForceLandscape : public Component {
public:
    /// `action` runs when it is done, which is after two seconds at the latest, whatever the device does.
    void ForceLandscapeLeft(NoParamCallback action = {});
    /// Turns an upright picture on a device that is held in landscape. False when there was nothing to turn.
    bool FixWrongInitialScreenOrientation();

    bool isLandscape = false;

private:
    Routine ForceAndFixLandscape(NoParamCallback action);
    Routine Turn();
};
