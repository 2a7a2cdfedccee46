/*
 * Plays the clips that show and hide a scene, one at a time and once each. Reset puts the object
 * into a clip's pose and leaves it there; Play does the same and then lets OnAnimate move it on
 * each frame until the clip ends. Both go through Pose, which ends whatever was playing.
 */
#include "framework/motions/SSAnimation.h"

#include "engine/motion/ClipRun.h"
#include "engine/objects/ComponentClass.h"
#include "framework/scenes/SSSceneManager.h"

COMPONENT(SSAnimation, SSMotion) FIELDS(m_ShowClip, m_ShowBackClip, m_HideClip, m_HideBackClip);

SSAnimation::SSAnimation() : m_run(std::make_unique<ClipRun>()) {}
// Defined here because the unique_ptr needs the complete ClipRun to delete it.
SSAnimation::~SSAnimation() = default;

void SSAnimation::OnStart() {
    // With a scene manager the start is left to that; a scene running alone shows itself.
    if (!SSSceneManager::Instance()) PlayShow();
}

void SSAnimation::Reset(AnimType animType) {
    if (animType == AnimType::NO_ANIM)
        Pose(m_ShowClip, Length(m_ShowClip));  // an earlier motion may have hidden it
    if (animType == AnimType::SHOW) Pose(m_ShowClip, 0);
    if (animType == AnimType::SHOW_BACK) Pose(m_ShowBackClip, 0);
    if (animType == AnimType::HIDE) Pose(m_HideClip, 0);
    if (animType == AnimType::HIDE_BACK) Pose(m_HideBackClip, 0);
}

void SSAnimation::Pose(const Ptr<AnimationClip>& clip, float seconds) {
    // This comes before the check, so a missing clip also stops the earlier motion.
    m_IsPlaying = false;
    if (!clip) return;
    SetOffset({0, 0});  // a scene that has just loaded is kept out of sight
    m_run->Start(clip, static_cast<double>(seconds));
    m_run->SetLooping(false);
    m_run->Show(GetObject());
}

void SSAnimation::Play(const Ptr<AnimationClip>& clip) {
    Pose(clip, 0);
    // Pose has just cleared the flag, so it can only be set after that call.
    m_IsPlaying = clip != nullptr;
    m_time.Begin();
}

void SSAnimation::OnAnimate() {
    if (!m_IsPlaying) return;
    constexpr bool REAL_TIME = true;  // it also moves while the game stands still
    if (!m_run->Advance(*this, static_cast<double>(m_time.Passed(REAL_TIME)))) return;
    m_run->Show(GetObject());
    // The flag falls after the pose is shown, so the last pose of the clip is still seen and then
    // stays.
    m_IsPlaying = !m_run->IsAtEnd();
}
