/*
 * Puts a face on a living portrait, with its pose on track 0 and the face on track 1, both
 * looping. React turns a word into a Motion and, if the portrait has that face, shows it and plans
 * the return to idle. Both the quiet and the talking face come from sp_animation, which the
 * setters fill before they play it.
 */
#include "menus/shared/heroes/portrait/ZP_Spine_Emotion_new.h"

#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"
#include "menus/shared/heroes/portrait/PortraitTracks.h"

COMPONENT(ZP_Spine_Emotion_new, Component)
FIELDS(skeletonanimation, eff_idle, eff_glad, eff_angry, eff_sad, eff_confused, Pose_Idle);

namespace {

// In the order of SP_AnimationSetupp, as is the list of effects in SpUnit_AniSetting: a new face
// needs the same place in all three.
constexpr std::string_view FACE_WORDS[] = {"idle", "glad", "angry", "sad", "confused"};
constexpr char RETURN_OF_FACE[] = "IdleFace";

/// "Eye_glad", "Eye_glad_Story"; empty for a motion that there is not.
std::string FaceAnimation(SP_AnimationSetupp motion, bool isTalking) {
    auto place = static_cast<size_t>(motion);
    if (place >= std::size(FACE_WORDS)) return {};
    return "Eye_" + std::string(FACE_WORDS[place]) + (isTalking ? "_Story" : "");
}

}  // namespace

void ZP_Spine_Emotion_new::OnCreate() {
    if (!skeletonanimation) skeletonanimation = GetObject().FindIn<Portrait>();
}

SP_AnimationSetupp ZP_Spine_Emotion_new::MotionOf(std::string_view word) {
    auto found = std::ranges::find(FACE_WORDS, word);
    return found == std::end(FACE_WORDS) ? Motion::Idle : static_cast<Motion>(found - FACE_WORDS);
}

bool ZP_Spine_Emotion_new::Has(Motion motion, bool isTalking) const {
    return skeletonanimation && skeletonanimation->Has(FaceAnimation(motion, isTalking));
}

void ZP_Spine_Emotion_new::React(std::string_view word, float seconds) {
    Motion motion = MotionOf(word);
    // An idle face needs no return, so it only cancels the one still waiting. A face the portrait
    // lacks leaves everything as it is.
    if (Has(motion)) motion == Motion::Idle ? SetFaceMotion(motion) : SetFaceMotionAfterIdle(motion, seconds);
}

void ZP_Spine_Emotion_new::SetFaceMotion(Motion motion) {
    Stop_FaceMotion();
    SetMotionFace(motion);
}

void ZP_Spine_Emotion_new::SetFaceMotionAfterIdle(Motion motion, float time) {
    // The motion shows at once; it is the idle face that comes after `time` seconds.
    SetMotionFace(motion);
    CallLater(RETURN_OF_FACE, time, [this] { SetMotionFace(Motion::Idle); });
}

void ZP_Spine_Emotion_new::SetFaceTalking(Motion motion) {
    // Otherwise a waiting return would put the idle face over the talking one in mid-speech.
    Stop_FaceMotion();
    sp_animation = motion;
    SpUnit_TalkSetting();
}

void ZP_Spine_Emotion_new::Stop_FaceMotion() {
    CancelCall(RETURN_OF_FACE);
}

void ZP_Spine_Emotion_new::SetMotionFace(Motion motion) {
    // Leaves a waiting return alone, as the timer itself comes through here; SetFaceMotion is the
    // one that cancels it.
    sp_animation = motion;
    SpUnit_AniSetting();
}

void ZP_Spine_Emotion_new::SpUnit_AniSetting() {
    std::string face = FaceAnimation(sp_animation, false);
    // Also guards the index into effects below, since a motion outside the list has no name.
    if (face.empty()) return;
    UnitMotionSetup(Pose_Idle, face);
    const Ref<Object> effects[] = {eff_idle, eff_glad, eff_angry, eff_sad, eff_confused};
    UtilFunction::SetActiveObject(eff_idle, sp_animation == Motion::Idle);
    UtilFunction::SetActiveObject(effects[static_cast<size_t>(sp_animation)], true);
}

void ZP_Spine_Emotion_new::SpUnit_TalkSetting() {
    if (std::string face = FaceAnimation(sp_animation, true); !face.empty()) UnitMotionSetup(Pose_Idle, face);
}

void ZP_Spine_Emotion_new::UnitMotionSetup(const std::string& track0, const std::string& track1) {
    SetPortraitTrack(skeletonanimation, 0, track0);
    SetPortraitTrack(skeletonanimation, 1, track1);
}
