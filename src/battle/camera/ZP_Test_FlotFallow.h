#pragma once
#include "battle/camera/CameraGlide.h"
#include "engine/objects/Component.h"

/// Pushes the camera in a little while a unit attacks, and far for the last death. It moves its object along
/// z.
class ZP_Test_FlotFallow : public Component {
public:
    float InitOffSetZ = 1.5f;   // how far for an attack
    bool bRunningZoom = false;  // it is in, or on its way there

    void SetZoomPostion(bool back, bool direct);
    // These only say where it goes when it next moves.
    void SetCamPosition() { bRunningZoom = true; }
    void SetCamBasePosition() { bRunningZoom = false; }
    void StopTargetCamera() { m_glide.Stop(); }

    void DeadZoom();
    Routine FinishZoomLerpToPoint(glm::vec3 target);

    void OnUpdate() override;

private:
    glm::vec3 At(float depth) const;
    glm::vec3 Goal() const { return At(bRunningZoom ? InitOffSetZ : 0); }

    CameraGlide m_glide{0.3f};
};
