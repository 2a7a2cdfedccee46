/*
 * Moves a camera rig on each update and switches its effects. The rig starts with the base as its
 * depth goal; the two handlers swap that goal, and OnUpdate eases towards whichever was chosen
 * last. Depth and following have their own flags and their own velocities, so either can run
 * alone.
 */
#include "battle/camera/ZP_CameraFollow.h"

#include "engine/base/Clock.h"
#include "engine/base/Describe.h"
#include "engine/motion/tweens/Smooth.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/FieldText.h"
#include "framework/elements/Hierarchy.h"

using CameraVfx = ZP_CameraFollow::CameraVfx;
using FXsLoops = ZP_CameraFollow::FXsLoops;
ENUM_NAMES(FXsLoops, oneShot, loop);
DESCRIBE(CameraVfx, _openStart, _fxLoop, vfxTime, _vfxObj)
COMPONENT(ZP_CameraFollow, Component)
FIELDS(CameraPosition, cameraPosBase, cameraPosTarget, cameraBase, camTarget, autoZoom, autoFallow,
       fallowTime, fallowSmooth, cameraVFX)
HANDLERS(SetCamZoomPosition, SetCamBasePosition, CallCameraVfx);

void ZP_CameraFollow::OnCreate() {
    for (auto& effect : cameraVFX) UtilFunction::SetActiveObject(effect->_vfxObj, effect->_openStart);
}

void ZP_CameraFollow::SetCamZoomPosition() {
    // A missing target leaves the earlier goal in place, so the zoom goes on towards that one.
    if (cameraPosTarget) cameraZoomPos = cameraPosTarget;
}

void ZP_CameraFollow::SetCamBasePosition() {
    if (cameraPosBase) cameraZoomPos = cameraPosBase;
}

void ZP_CameraFollow::CallCameraVfx(int index) {
    // With three effects, 0 to 2 pass; -1 and 3 are ignored.
    if (index < 0 || index >= std::ssize(cameraVFX)) return;
    const CameraVfx& effect = *cameraVFX[index];
    // Off and on again, because an object that is already active would not start over by being
    // activated.
    UtilFunction::SetActiveObject(effect._vfxObj, false);
    UtilFunction::SetActiveObject(effect._vfxObj, true);
    if (effect._fxLoop == FXsLoops::oneShot)
        CallLater(std::to_string(index), effect.vfxTime,
                  [object = effect._vfxObj] { UtilFunction::SetActiveObject(object, false); });
}

void ZP_CameraFollow::OnUpdate() {
    if (autoZoom && CameraPosition && cameraZoomPos) {
        glm::vec3 place = CameraPosition->Position();
        // Just z is damped; x and y are written back as they were read. The velocity must survive
        // between frames, which is why it is a field.
        place.z = SmoothDamp(place.z, cameraZoomPos->Position().z, velocity, fallowTime, Clock::Delta());
        CameraPosition->SetPosition(place);
    }
    if (autoFallow && cameraBase && camTarget)
        cameraBase->SetWorldPosition(SmoothDamp(cameraBase->WorldPosition(), camTarget->WorldPosition(),
                                                velocity3, fallowSmooth, Clock::Delta()));
}
