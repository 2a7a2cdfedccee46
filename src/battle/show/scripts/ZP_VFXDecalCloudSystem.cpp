/*
 * Moves the cloud every frame from CloudStart towards CloudEnd, while a routine looks now and then
 * whether it has passed the end, fades it out, puts it back and fades it in.
 */
#include "battle/show/scripts/ZP_VFXDecalCloudSystem.h"

#include "engine/base/Clock.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(ZP_VFXDecalCloudSystem, Component)
FIELDS(CloudObj, CloudStart, CloudEnd, AnimationRange) NEEDS(CloudObj, CloudStart, CloudEnd);

void ZP_VFXDecalCloudSystem::OnEnable() {
    // Kept from the first showing only, so a later one does not start where the cloud had drifted
    // to.
    if (!StartPosition) StartPosition = CloudObj->GetObject().Position();
    CloudObj->GetObject().SetPosition(*StartPosition);
    CloudObj->opacity = 1;
    StartRoutine(CheckPosition());
}

void ZP_VFXDecalCloudSystem::OnUpdate() {
    if (AnimationRange <= 0) return;
    // A distance of 30 with a range of 10 gives 3 units a second; height is left out.
    glm::vec3 speed = (CloudEnd->WorldPosition() - CloudStart->WorldPosition()) / AnimationRange;
    Object& cloud = CloudObj->GetObject();
    cloud.SetWorldPosition(cloud.WorldPosition() + glm::vec3(speed.x, 0, speed.z) * Clock::Delta());
}

Routine ZP_VFXDecalCloudSystem::CheckPosition() {
    while (true) {
        float end = CloudEnd->WorldPosition().x, x = CloudObj->GetObject().WorldPosition().x;
        // The test turns round with the direction of travel along x.
        if (CloudStart->WorldPosition().x < end ? x > end : x < end) {
            Fade(1, 0);
            // Longer than the fade of half a second, so the jump back is not seen.
            co_await Seconds(1);
            RestartCloud();
        }
        co_await Seconds(6);
    }
}

void ZP_VFXDecalCloudSystem::RestartCloud() {
    CloudObj->GetObject().SetWorldPosition(CloudStart->WorldPosition());
    Fade(0, 1);
}

void ZP_VFXDecalCloudSystem::Fade(float from, float to) {
    auto show = [=, this](float t) { CloudObj->opacity = std::lerp(from, to, t); };
    // Below a range of 1 the cloud jumps back without fading.
    if (AnimationRange >= 1) StartRoutine(UtilFunction::Animate(0, 0.5f, show));
}
