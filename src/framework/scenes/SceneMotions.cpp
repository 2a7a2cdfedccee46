/*
 * Runs the motion of a scene that comes or goes, and fades the black cover over changing screens.
 * IEPlayAnimation finds the motion, resets it, starts it with Begin, waits in Pause and then puts
 * the scene at its resting place, even when nothing moved. The cover is shared: its holders are
 * listed by name, and it disappears when the last one lets go. Scenes may go during a wait, so
 * references are checked again afterwards.
 */
#include "framework/scenes/SceneMotions.h"

#include "engine/base/Clock.h"
#include "engine/motion/MotionTime.h"
#include "engine/screen/Image.h"
#include "framework/Logging.h"
#include "framework/motions/SSuGUIHorizontalSlideAnimation.h"
#include "framework/motions/SSuGUIScaleAnimation.h"
#include "framework/scenes/InputShields.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SceneMarks.h"
#include "framework/scenes/SceneStore.h"

using namespace UtilFunction;

namespace {

/// Starts the motion. Returns how many seconds it says that it takes.
float Begin(SSMotion& motion, AnimType animType) {
    float time = 0;
    motion.Guard("Play", [&] {
        if (animType == AnimType::SHOW) time = motion.TimeShow(), motion.PlayShow();
        if (animType == AnimType::SHOW_BACK) time = motion.TimeShowBack(), motion.PlayShowBack();
        if (animType == AnimType::HIDE) time = motion.TimeHide(), motion.PlayHide();
        if (animType == AnimType::HIDE_BACK) time = motion.TimeHideBack(), motion.PlayHideBack();
    });
    return time;
}

}  // namespace

// An empty result means that the scene has no motion to play. Each switch turns off its own kind;
// with one of them on, a motion of neither kind still plays.
Ref<SSMotion> SceneMotions::MotionOf(Object& root) {
    SSSceneManager& manager = Manager();
    bool slides = manager.Is_SSuGUIHorizontalSlideAnimation, scales = manager.Is_SSuGUIScaleAnimation;
    if (!slides && !scales) return {};
    Ref<SSMotion> motion = root.FindIn<SSMotion>(Object::ACTIVE);
    if (!motion || !motion->IsEnabled()) return {};
    if (!slides && motion.As<SSuGUIHorizontalSlideAnimation>()) return {};
    if (!scales && motion.As<SSuGUIScaleAnimation>()) return {};
    return motion;
}

Routine SceneMotions::IEPlayAnimation(std::string sn, bool isActive, AnimType animType) {
    Ref<Object> root = Manager().store->GetRoot(sn);
    if (Ref<SSController> controller = Manager().store->GetController(sn)) controller->IsLeaving = !isActive;
    Ref<SSMotion> motion = root ? MotionOf(*root) : Ref<SSMotion>();
    if (motion) motion->Guard("Reset", [&] { motion->Reset(animType); });
    if (motion && animType != AnimType::NO_ANIM) {
        // The motion begins a frame after its reset, and the scene may be destroyed in between.
        co_await NextFrame();
        if (motion) {
            float time = Begin(*motion, animType);
            co_await Pause(time, motion);
            co_await EndOfFrame();
        }
    }
    // Also brings back a scene that BringAnimationToVeryFar moved away, which would stay out of
    // sight if NO_ANIM skipped this.
    if (motion) {
        motion->SetOffset({0, 0});
        motion->GetObject().SetScale(glm::vec3(1));
    }
    // A scene that was closed during its motion must not hear that it has been shown.
    if (!isActive || !Manager().store->IsShown(sn)) co_return;
    if (Ref<SSController> controller = Manager().store->GetController(sn))
        controller->Guard("OnAnimEnded", [&] { controller->OnAnimEnded(sn, Name(animType)); });
    else
        LogWarning("*** Warning SSSceneManager::IEPlayAnimation() , sn=" + sn);
}

// Up to this length, the end of a motion is not a matter of time: it says itself when it has ended.
static constexpr float SHORT = 0.1f;

// A time of 0.3 is waited out by the clock. With 0.05 the motion is polled until it is finished,
// inactive or destroyed, for 8 seconds at most. With 0 the loop does not run and one frame passes.
Routine SceneMotions::Pause(float time, Ref<SSMotion> motion) {
    constexpr bool REAL_TIME = true;
    MotionTime clock;  // as the motion counts
    clock.Begin();
    float passed = 0;
    // A motion that never ends holds nobody longer than a busy mark does.
    float longest = time > 0 && time <= SHORT ? SceneMarks::BUSY_SECONDS : time;
    auto isOver = [&] {
        if (passed >= longest) return true;
        return time <= SHORT && (!motion || !motion->IsActive() || motion->IsAniFinish());
    };
    while (!isOver()) {
        co_await NextFrame();
        passed += clock.Passed(REAL_TIME);
    }
    if (time <= SHORT) co_await NextFrame();
}

void SceneMotions::BringAnimationToVeryFar(Object& root) {
    constexpr float VERY_FAR = 99999;
    if (Ref<SSMotion> motion = MotionOf(root)) motion->SetOffset({VERY_FAR, 0});
}

// The scene itself hears first, then the listeners of onSceneFocus, which are told even when it
// has no controller. The version for closing leaves out OnShow.
void SceneMotions::ShowAndBgmChangeOpen(const std::string& sceneName) {
    if (Ref<SSController> controller = Manager().store->GetController(sceneName)) {
        controller->Guard("OnFocus", [&] { controller->OnFocus(true); });
        controller->Guard("OnShow", [&] { controller->OnShow(); });
    }
    Guard("onSceneFocus", [&] { Manager().onSceneFocus.Raise(sceneName); });
}
void SceneMotions::ShowAndBgmChangeClose(const std::string& sceneName) {
    if (Ref<SSController> controller = Manager().store->GetController(sceneName))
        controller->Guard("OnFocus", [&] { controller->OnFocus(true); });
    Guard("onSceneFocus", [&] { Manager().onSceneFocus.Raise(sceneName); });
}

void SceneMotions::MakeCover() {
    if (HasCover()) return;
    m_SSMotionFadeShield = Manager().shields->CreateShield(InputShields::COVER);
    if (!m_SSMotionFadeShield) return;
    m_SSMotionFadeImage = m_SSMotionFadeShield->FindIn<Image>();
    m_SSMotionFadeShield->SetActive(false);
}

void SceneMotions::AddMotionFade(const std::string& strSceneName) {
    Trace("AddMotionFade() ", strSceneName);
    if (!HasCover() || strSceneName.empty()) return;
    // A name counts once however often it is added, so one removal is enough to release it.
    std::erase(listMotionFade, strSceneName);
    listMotionFade.push_back(strSceneName);
    m_SSMotionFadeShield->SetActive(true);
    ColorMotionFade(1);
}

void SceneMotions::RemoveMotionFade(const std::string& strSceneName) {
    Trace("RemoveMotionFade() ", strSceneName);
    std::erase(listMotionFade, strSceneName);
    if (HasCover()) m_SSMotionFadeShield->SetActive(!listMotionFade.empty());
}

void SceneMotions::ColorMotionFade(float timeAlpha) {
    // With two holders the alpha asked for is ignored, so one that fades cannot uncover what the
    // other still hides.
    if (m_SSMotionFadeImage)
        m_SSMotionFadeImage->SetColor({0, 0, 0, listMotionFade.size() > 1 ? 1 : timeAlpha});
}

// How long the cover stays as it is before it begins to fade.
static constexpr float STILL = 0.1f;

Routine SceneMotions::StartMotionFade(std::string strSceneName, float mMaxTime) {
    if (strSceneName.empty()) co_return;
    AddMotionFade(strSceneName);
    co_await EndOfFrame();
    double start = Clock::RealTime();
    for (float passed = 0; passed < mMaxTime;) {
        passed = static_cast<float>(Clock::RealTime() - start);
        // With mMaxTime 0.5 the alpha is 1 up to 0.1 seconds and 0.5 at 0.35.
        if (passed > STILL) ColorMotionFade(1 - (passed - STILL) / mMaxTime);
        co_await EndOfFrame();
    }
    RemoveMotionFade(strSceneName);
}

Routine SceneMotions::StartMotionFadeOut(std::string strSceneName, float mMaxTime) {
    if (strSceneName.empty()) co_return;
    AddMotionFade(strSceneName);
    // AddMotionFade has just made the cover black; this clears it again before the first wait, so
    // that no black frame comes ahead of the fade.
    ColorMotionFade(0);
    co_await EndOfFrame();
    double start = Clock::RealTime();
    float alpha = 0;  // grows by all the time that has passed, each frame: it gets faster
    for (float passed = 0; passed < mMaxTime && alpha < 1;) {
        passed = static_cast<float>(Clock::RealTime() - start);
        // With mMaxTime 0.5 and frames of 0.05 seconds, the frame at 0.15 adds 0.1 and the one at
        // 0.2 adds 0.2, so alpha is 0.3 there and reaches 1 at 0.3 seconds. Longer frames make it
        // slower.
        if (passed > STILL) alpha += (passed - STILL) / mMaxTime;
        ColorMotionFade(alpha);
        co_await EndOfFrame();
    }
    RemoveMotionFade(strSceneName);
}
