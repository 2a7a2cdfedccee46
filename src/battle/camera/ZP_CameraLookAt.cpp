/*
 * Turns its object towards the target on each update while LookAt is set; a call to the handler
 * ignores that flag.
 */
#include "battle/camera/ZP_CameraLookAt.h"

#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"

COMPONENT(ZP_CameraLookAt, Component) FIELDS(LookAtTarget, LookAt) HANDLERS(TartgetLoock);

void ZP_CameraLookAt::TartgetLoock() {
    if (LookAtTarget) TurnTowards(GetObject(), LookAtTarget->WorldPosition());
}

void ZP_CameraLookAt::OnUpdate() {
    if (LookAt) TartgetLoock();
}
