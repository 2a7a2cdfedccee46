#pragma once
#include <glm/vec3.hpp>

#include "engine/base/Record.h"
#include "engine/objects/Component.h"

/// A plain rig for scenes other than the battle: it follows a target, steps between two depths, and shows
/// effects before the camera.
class ZP_CameraFollow : public Component {
public:
    enum class FXsLoops { oneShot, loop };
    struct CameraVfx : Record {
        bool _openStart = false;
        FXsLoops _fxLoop = FXsLoops::oneShot;
        float vfxTime = 0;  // seconds of one shot
        Ref<Object> _vfxObj;
    };

    Ref<Object> CameraPosition, cameraPosBase, cameraPosTarget;  // the first goes to the depth of another
    Ref<Object> cameraBase, camTarget;                           // the first follows the second
    bool autoZoom = false, autoFallow = false;
    float fallowTime = 0.3f, fallowSmooth = 0.25f;  // seconds: of the depth, and of the following
    std::vector<Ptr<CameraVfx>> cameraVFX;

    void SetCamZoomPosition();
    void SetCamBasePosition();
    void CallCameraVfx(int index);  // from its beginning

    void OnCreate() override;
    void OnStart() override { SetCamBasePosition(); }
    void OnUpdate() override;

private:
    Ref<Object> cameraZoomPos;
    float velocity = 0;
    glm::vec3 velocity3{0};
};
