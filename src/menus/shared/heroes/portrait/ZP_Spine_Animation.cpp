/*
 * Queues a character's looping motion on track 0 at creation, and later puts single motions in its
 * place.
 */
#include "menus/shared/heroes/portrait/ZP_Spine_Animation.h"

#include "engine/objects/ComponentClass.h"
#include "menus/shared/heroes/portrait/PortraitTracks.h"

COMPONENT(ZP_Spine_Animation, Component) FIELDS(skeletonanimation, motion_Idle);

void ZP_Spine_Animation::OnCreate() {
    if (!skeletonanimation) skeletonanimation = GetObject().FindIn<Portrait>();
    UnitMotionSetup(motion_Idle, {});
}

void ZP_Spine_Animation::UnitMotionSetup(const std::string& track0, const std::string& track1) {
    if (!skeletonanimation) return;
    if (IsMotionGiven(track0)) skeletonanimation->Queue(0, track0, true);
    if (!IsMotionGiven(track1)) return;
    // This also drops a track0 queued just above: given both names, only track1 plays, and a
    // return to idle needs another call.
    skeletonanimation->Clear(0);
    skeletonanimation->Queue(0, track1, false);
}
