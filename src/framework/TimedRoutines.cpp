/*
 * Builds timed changes of alpha, scale, place, angle and gauges on one routine, Animate(), which
 * turns time into a share from 0 to 1 and hands it to a small function. Routines that need a
 * starting value wait out the delay themselves, read it, and then call Animate() with no delay.
 * TimeScaleRoutine() has a loop of its own, having no owner. The last functions measure how long
 * effects run, for callers that must wait for them.
 */
#include "framework/TimedRoutines.h"

#include "engine/base/Clock.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/Slider.h"

namespace UtilFunction {

Routine Animate(float startTime, float AniDuration, Ref<Tracked> owner, std::function<void(float)> show) {
    if (startTime > 0) co_await Seconds(startTime);
    // The owner is tested after each wait and before each `show`, which is why the functions
    // passed in may use their object unchecked, as long as it is the owner. With a length of 1 and
    // frames of 0.25, `show` gets 0, 0.25, 0.5, 0.75 and then 1 from below. A length of 0 skips
    // the loop, and with it the division, and goes straight to 1.
    for (float passed = 0; owner && passed < AniDuration; passed += Clock::Delta()) {
        show(passed / AniDuration);
        co_await NextFrame();
    }
    if (owner) show(1);
}

Routine FadeInRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor) {
    return FadeInToRoutine(startTime, AniDuration, objectColor, 1);
}
Routine FadeInRoutine(float startTime, float AniDuration, Ref<CanvasGroup> objectColor) {
    // Nothing is touched during the delay: alpha drops to 0 only when the fade begins.
    return Animate(startTime, AniDuration, objectColor, [=](float t) { objectColor->SetAlpha(t); });
}
Routine FadeInToRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor, float nAlpha) {
    return Animate(startTime, AniDuration, objectColor, [=](float t) { objectColor->SetAlpha(nAlpha * t); });
}
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor) {
    return Animate(startTime, AniDuration, objectColor, [=](float t) {
        // At an alpha of 0.4 nothing changes until t passes 0.6; from there it falls with 1 - t.
        objectColor->SetAlpha(std::min(objectColor->Alpha(), 1 - t));  // what is pale already stays so
    });
}
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<CanvasGroup> objectColor) {
    return Animate(startTime, AniDuration, objectColor, [=](float t) { objectColor->SetAlpha(1 - t); });
}

Routine UnitHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider, float nGagueValue) {
    if (startTime > 0) co_await Seconds(startTime);
    if (!sSlider) co_return;
    // Read after the delay, so that the gauge moves on from where it stands by then.
    float from = sSlider->GetValue();
    if (from == nGagueValue) co_return;
    auto show = [=](float t) { sSlider->SetValue(std::lerp(from, nGagueValue, t)); };
    co_await Animate(0, AniDuration, sSlider, show);
}
Routine UnitChangeMaxHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider,
                                    float nGagueValue) {
    if (startTime > 0) co_await Seconds(startTime);
    if (!sSlider) co_return;
    // The routine below takes this 1 as its starting value; if the target is 1 as well, it ends at
    // once.
    sSlider->SetValue(1);
    co_await UnitHPGaugeRoutine(0, AniDuration, sSlider, nGagueValue);
}

Routine ActiveRoutine(float startTime, bool bisActive, Ref<Object> sObject) {
    if (startTime > 0) co_await Seconds(startTime);
    if (sObject) sObject->SetActive(bisActive);
}

Routine ScaleRoutine(float startTime, float AniDuration, float Scale, Ref<Object> sObject) {
    if (startTime > 0) co_await Seconds(startTime);
    if (!sObject) co_return;
    // Only x is read, and all three axes get the same value: an object scaled (2, 1, 1) is at (2,
    // 2, 2) from the first step.
    float from = sObject->Scale().x;
    auto show = [=](float t) { sObject->SetScale(glm::vec3(std::lerp(from, Scale, t))); };
    co_await Animate(0, AniDuration, sObject, show);
}

Routine MoveRoutine(float startTime, float AniDuration, Ref<Object> sObject, float OffSetX, float OffSetY,
                    float StartOffSetX, float StartOffSetY) {
    if (startTime > 0) co_await Seconds(startTime);
    if (!sObject) co_return;
    glm::vec2 start{StartOffSetX, StartOffSetY}, way{OffSetX, OffSetY};
    glm::vec3 origin = sObject->Position();
    auto show = [=](float t) {
        // `way` counts from `start`, not from the origin: a start of -100 and an offset of 100 end
        // at 0.
        if (!sObject->HasRect()) return sObject->SetPosition(origin + glm::vec3(start + t * way, 0));
        // Fetched anew at each step, so that only the offset is replaced and other changes to the
        // anchors survive.
        Anchors anchors = sObject->GetAnchors();
        anchors.offset = start + t * way;
        sObject->SetAnchors(anchors);
    };
    co_await Animate(0, AniDuration, sObject, show);
}

Routine TurnRotationRoutine(float startTime, float AniDuration, float rot, Ref<Object> sObject) {
    // The last step sets 0, not `rot`. After a full turn of 360 that looks the same; after 90 it
    // springs back.
    return Animate(startTime, AniDuration, sObject, [=](float t) { sObject->SetAngle(t < 1 ? rot * t : 0); });
}

Routine TimeScaleRoutine(float startTime, float AniDuration, float start, float end) {
    if (startTime > 0) co_await Seconds(startTime);
    for (float passed = 0; passed < AniDuration; passed += Clock::Delta()) {
        Clock::SetTimeScale(std::lerp(start, end, passed / AniDuration));
        co_await NextFrame();
    }
    // The loop stops short of the end, so the final scale is set here exactly.
    Clock::SetTimeScale(end);
}

float GetAnimatorLength(const Ref<Animator>& anim, std::string_view track) {
    if (!anim) return 0;
    // -1 stands for "no clip": without a name, or with one whose length comes back negative, the
    // current state is measured instead.
    float length = track.empty() ? -1 : anim->ClipLength(track);
    return length >= 0 ? length : anim->StateLength();
}

float GetUI_EffectTime(const Ref<Object>& effetTrans) {
    if (!effetTrans) return 0;
    float length = GetAnimatorLength(effetTrans->FindIn<Animator>());
    // An animator of length 0 does not count, and the particles are asked next.
    if (length > 0) return length;
    Ref<Particles> particles = effetTrans->FindIn<Particles>();
    return particles && particles->Effect() ? particles->Effect()->values.duration : 0;
}

float SetUITween_ResetPlay(const Ref<Object>& object) {
    float longest = 0;
    if (!object) return longest;
    for (auto& tween : object->FindAllIn<Tween>()) {
        tween->ResetToBeginning();
        tween->PlayForward();
        // The tweens run side by side, so the longest counts: 0.2 + 0.3 against 0 + 0.4 gives 0.5.
        longest = std::max(longest, tween->delay + tween->duration);
    }
    return longest;
}

}  // namespace UtilFunction
