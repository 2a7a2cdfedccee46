/*
 * Loops a pose on track 0 and the eyes on track 1, and on request plays a skill motion once before
 * returning to them after skill01Time.
 */
#include "menus/shared/heroes/portrait/ZP_Spine_UnitMotion.h"

#include "engine/objects/ComponentClass.h"
#include "menus/shared/heroes/portrait/PortraitTracks.h"

COMPONENT(ZP_Spine_UnitMotion, Component)
FIELDS(skeletonanimation, poseDefault, eyeDefault, skill01Default, skill01Time)
HANDLERS(Skill01Animaion, ReloadMotionIdle);

static constexpr char RETURN_OF_POSE[] = "IdlePose";

void ZP_Spine_UnitMotion::UnitMotionIdle() {
    SetPortraitTrack(skeletonanimation, 0, poseDefault);
    SetPortraitTrack(skeletonanimation, 1, eyeDefault);
}

void ZP_Spine_UnitMotion::Skill01Animaion() {
    if (!skeletonanimation || !IsMotionGiven(skill01Default)) return;
    // Clearing track 1 as well keeps the idle eyes from playing on over the skill's motion.
    Stop();
    SetPortraitTrack(skeletonanimation, 0, skill01Default, false);
    CallLater(RETURN_OF_POSE, skill01Time, [this] { UnitMotionIdle(); });
}

void ZP_Spine_UnitMotion::ReloadMotionIdle() {
    if (!skeletonanimation) return;
    Stop();
    UnitMotionIdle();
}

void ZP_Spine_UnitMotion::Stop() {
    CancelCall(RETURN_OF_POSE);
    // Expects a portrait: both callers test for one first.
    skeletonanimation->Clear(0);
    skeletonanimation->Clear(1);
}
