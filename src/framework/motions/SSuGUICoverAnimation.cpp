/*
 * Brings a screen up under a cover that several steps share by the scene's name. `OnEnable` may
 * raise it early, `Play` starts the routine `Uncover`, and that fades the cover, switches the
 * animator on and sets the state to NO_ANIM when the scene manager may go on. Without a cover,
 * `Play` leaves the motion to the subclass and the timed base. `OnDisable` and a reset to NO_ANIM
 * take the cover down and let the next enabling raise it again.
 */
#include "framework/motions/SSuGUICoverAnimation.h"

#include "data/main/DataMain_Config.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "framework/StageChecks.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/scenes/SSApplication.h"
#include "framework/scenes/SSController.h"
#include "framework/scenes/SSSceneManager.h"
#include "framework/scenes/SceneMotions.h"

COMPONENT(SSuGUICoverAnimation, SSuGUIBaseAnimation) FIELDS(moveAnimator);

Ref<SceneMotions> SSuGUICoverAnimation::Cover() const {
    Ref<SSSceneManager> manager = SSSceneManager::Instance();
    return manager && manager->motions->HasCover() ? manager->motions : Ref<SceneMotions>();
}

void SSuGUICoverAnimation::OnCreate() {
    if (Ref<SSController> scene = GetObject().FindAbove<SSController>())
        strSceneName = scene->GetObject().Name();
    // Lasts until `OnDisable` or a reset to NO_ANIM sets it to false, so these two are exempt at
    // first but not for good.
    m_leavesCover =
        strSceneName == "ZiVuriScreen02" || strSceneName == "ZiVuriPlay02";  // they come up by themselves
    // The animator stays off until `Uncover` switches it on; otherwise its motion would run unseen
    // behind the cover.
    StopMoving();
}

void SSuGUICoverAnimation::OnEnable() {
    // Only the scene manager plays the motion that lifts the cover again.
    bool isOpening =
        !m_leavesCover && m_StateReset != AnimType::NO_ANIM && SSApplication::IsLoaded(strSceneName);
    if (isOpening && Cover()) Cover()->AddMotionFade(strSceneName);
    m_leavesCover = true;
}

void SSuGUICoverAnimation::OnDisable() {
    // Removes the cover even if `Uncover` has not come to its end, so that none stays up in the
    // name of a screen that is gone.
    if (Cover()) Cover()->RemoveMotionFade(strSceneName);
    StopMoving();
    m_leavesCover = false;
}

// Each reset stops a running `Uncover`, but only NO_ANIM also takes the cover down. Before a show
// it stays up until `Play` carries on with it.
void SSuGUICoverAnimation::Reset(AnimType animType) {
    TraceStep("Reset()", Format(", AnimType={0}", Name(animType)));
    m_StateReset = animType;
    if (coDrawMotionFade) coDrawMotionFade->Stop();
    if (animType != AnimType::NO_ANIM) return;
    if (Cover()) Cover()->RemoveMotionFade(strSceneName);
    StopMoving();
    m_leavesCover = false;
}

void SSuGUICoverAnimation::OnUpdate() {
    // While `Uncover` runs, it alone decides when the state ends. The base would set NO_ANIM after
    // 0.25 seconds, even if the animator needs longer.
    if (!coDrawMotionFade || !coDrawMotionFade->IsRunning()) SSuGUIBaseAnimation::OnUpdate();
}

void SSuGUICoverAnimation::Play(AnimType state, const char* step) {
    TraceStep(step);
    if (!Cover()) return PlayWithoutCover(state);
    Begin(state);
    SetOffset({0, 0});
    bool isShown = state == AnimType::SHOW || state == AnimType::SHOW_BACK;
    // Under a cover there is nothing to play for a hide: the state is at rest at once, and as
    // `TimeHide` gives 0.01, the scene manager waits for just that.
    if (isShown && !strSceneName.empty())
        coDrawMotionFade = StartRoutine(Uncover());
    else
        m_State = AnimType::NO_ANIM;
}

Routine SSuGUICoverAnimation::Uncover() {
    constexpr float READY = 0.1f, FADE = 0.4f;  // seconds: until input goes on, and that the cover fades
    m_leavesCover = true;
    // Raised here too, because `OnEnable` may have left it down.
    Cover()->AddMotionFade(strSceneName);
    // The clock below starts after this frame, so the time spent on building the screen does not
    // shorten the dark.
    co_await EndOfFrame();

    constexpr bool REAL_TIME = true;
    MotionTime time;
    time.Begin();
    double moveStart = 0;
    float moveTime = MoveTime(), dark = DarkTime();
    TraceStep("FindObjects()", Format(", fTime_moveAnimator={0}", moveTime));
    for (float passed = 0; passed < dark + FADE;) {
        passed += time.Passed(REAL_TIME);
        // The start time doubles as a flag: 0 means that this step is still to come. Even if one
        // long frame passes the whole fade, it runs once, as the time is added before the test.
        if (passed >= READY && moveStart == 0) {
            moveStart = Clock::RealTime();
            if (moveTime > 0)
                moveAnimator->SetEnabled(true);
            else
                m_State = AnimType::NO_ANIM;
        }
        // With 0.1 seconds of dark, 0.3 passed gives (0.3 - 0.1) / 0.4 = 0.5, so the cover is half
        // faded. Until 0.1 the clamp keeps it at 1.
        Cover()->ColorMotionFade(1 - Clamp01((passed - dark) / FADE));
        co_await EndOfFrame();
    }
    // The move may outlast the fade: started at 0.1 and 0.9 long, it ends near 1.0, while the
    // cover has gone at 0.5. The loop below waits for the rest before the state ends.
    Cover()->RemoveMotionFade(strSceneName);
    while (Clock::RealTime() - moveStart < moveTime) co_await EndOfFrame();
    m_State = AnimType::NO_ANIM;
}

float SSuGUICoverAnimation::MoveTime() const {
    constexpr float SHORTEST = 0.2f;
    if (!moveAnimator) return 0;
    int stage = ToInt(DataMain_Config::GetConfigValue("c_tutorial_ui_move_off"));
    if (!UtilFunction::CheckGame_StageClear(stage, 0)) return 0;  // it would confuse the first tutorials
    // A very short animation of 0.05 seconds counts as 0.2, so the result is 0 only when nothing
    // is to move.
    return std::max(UtilFunction::GetAnimatorLength(moveAnimator), SHORTEST);
}

void SSuGUICoverAnimation::StopMoving() {
    if (moveAnimator) moveAnimator->SetEnabled(false);
}

void SSuGUICoverAnimation::TraceStep(const char* step, std::string_view more) const {
    if (UtilFunction::IsDebugTime())
        UtilFunction::Trace(Format("{0}::{1}, name={2}{3}", Class().Name(), step, strSceneName, more));
}
