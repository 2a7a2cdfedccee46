/*
 * Runs small timed changes of alpha, scale, place, rotation, colour and time scale, and tells how
 * long effects last. The routines wait for their delay, read the value they start from where they
 * need one, and leave the frames to Animate, which calls a lambda with the share of time passed.
 * Parameters are taken by value, because a coroutine goes on after its caller's variables are
 * gone. As an element can vanish during a delay, it is checked after the wait and again before
 * each step.
 */
#include "framework/elements/TimedRoutines.h"

#include "engine/base/Clock.h"
#include "engine/board/Board.h"
#include "engine/board/BoardLight.h"
#include "engine/draw/Material.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Particles.h"
#include "engine/motion/tweens/Tween.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Graphic.h"
#include "engine/screen/Label.h"
#include "engine/screen/controls/Slider.h"
#include "framework/Logging.h"

namespace {

/// Without a delay it costs no frame: then the first frame shows the beginning of the animation already.
Routine Delay(float seconds) {
    if (seconds > 0) co_await Seconds(seconds);
}

/// Degrees from 0 to 360 around the upright axis.
float Yaw(const Object& object) {
    // The forward direction is turned and then measured in the ground plane: facing along x gives
    // 90, against it -90, which becomes 270.
    glm::vec3 ahead = object.Rotation() * glm::vec3(0, 0, 1);
    float degrees = glm::degrees(std::atan2(ahead.x, ahead.z));
    return degrees < 0 ? degrees + 360 : degrees;
}
// This replaces the whole rotation, so a tilt around other axes is lost.
void SetYaw(Object& object, float degrees) {
    object.SetRotation(glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)));
}

}  // namespace

namespace UtilFunction {

Routine Animate(float startTime, float AniDuration, std::function<void(float)> show) {
    co_await Delay(startTime);
    // A length of 1 second with frames of 0.25 shows 0, 0.25, 0.5 and 0.75, then 1 after the loop.
    // A length of 0 or less skips the loop, so nothing is divided by 0 and only the end is shown.
    for (float passed = 0; passed < AniDuration; passed += Clock::Delta()) {
        show(passed / AniDuration);
        co_await NextFrame();
    }
    show(1);
}
// Once the owner is gone only the calls stop: the loop still runs until its time is over, and
// whoever awaits it waits that long. The lambdas passed here may therefore use the owner without a
// check.
Routine Animate(float startTime, float AniDuration, Ref<Tracked> owner, std::function<void(float)> show) {
    return Animate(startTime, AniDuration, [=](float t) {
        if (owner) show(t);
    });
}

// What stands on screens

Routine FadeInRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor) {
    return FadeInToRoutine(startTime, AniDuration, objectColor, 1);
}
Routine FadeInRoutine(float startTime, float AniDuration, Ref<CanvasGroup> objectColor) {
    return Animate(startTime, AniDuration, objectColor, [=](float t) { objectColor->SetAlpha(t); });
}
Routine FadeInToRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor, float nAlpha) {
    // The share scales the target, so the fade starts from 0 whatever the alpha was: for a target
    // of 0.5 the middle shows 0.25.
    return Animate(startTime, AniDuration, objectColor, [=](float t) { objectColor->SetAlpha(nAlpha * t); });
}
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor) {
    co_await Seconds(startTime);  // also 0 costs a frame: the caller may still be filling the element
    bool isText = dynamic_cast<Label*>(objectColor.Get());
    auto show = [=](float t) {
        // A text starts from full alpha. A picture at 0.4 keeps that until 0.6 of the time has
        // passed and only then gets paler.
        objectColor->SetAlpha(isText ? 1 - t
                                     : std::min(objectColor->Alpha(), 1 - t));  // a pale picture stays so
    };
    co_await Animate(0, AniDuration, objectColor, show);
}
// The group starts from full alpha, even if it was paler before.
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<CanvasGroup> objectColor) {
    co_await Seconds(startTime);
    auto show = [=](float t) { objectColor->SetAlpha(1 - t); };
    co_await Animate(0, AniDuration, objectColor, show);
}

Routine UnitHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider, float nGagueValue) {
    co_await Delay(startTime);
    if (!sSlider) co_return;
    // The value is read after the delay, so changes made meanwhile count. From 1 to 0.4 the middle
    // shows 0.7. If the gauge is already right, the routine ends without using up its time.
    float from = sSlider->GetValue();
    if (from == nGagueValue) co_return;
    auto show = [=](float t) { sSlider->SetValue(std::lerp(from, nGagueValue, t)); };
    co_await Animate(0, AniDuration, sSlider, show);
}
Routine UnitChangeMaxHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider,
                                    float nGagueValue) {
    co_await Delay(startTime);
    if (!sSlider) co_return;
    // Full is taken to be 1, so this fits sliders whose maximum is 1. The check for an equal value
    // then compares with 1, not with what was shown before.
    sSlider->SetValue(1);
    co_await UnitHPGaugeRoutine(0, AniDuration, sSlider, nGagueValue);
}

Routine TurnRotationRoutine(float startTime, float AniDuration, float rot, Element sTransform) {
    // The last call sets 0 instead of the full angle, so the element ends upright whatever the
    // turn was; with 360 that step cannot be seen.
    return Animate(startTime, AniDuration, sTransform,
                   [=](float t) { sTransform->SetAngle(t < 1 ? rot * t : 0); });
}

// Any object

Routine ActiveRoutine(float startTime, bool bisActive, Element sObject) {
    co_await Delay(startTime);
    // The object is looked at only after the delay, as it may have been destroyed by then.
    if (sObject) sObject->SetActive(bisActive);
}

Routine ScaleRoutine(float startTime, float AniDuration, float Scale, Element textT) {
    co_await Delay(startTime);
    if (!textT) co_return;
    // Only x is read and all three axes are set from it, so an uneven scale becomes even with the
    // first step.
    float from = textT->Scale().x;
    auto show = [=](float t) { textT->SetScale(glm::vec3(std::lerp(from, Scale, t))); };
    co_await Animate(0, AniDuration, textT, show);
}

Routine MoveRoutine(float startTime, float AniDuration, Element sTransform, float OffSetX, float OffSetY,
                    float StartOffSetX, float StartOffSetY) {
    co_await Delay(startTime);
    if (!sTransform) co_return;
    glm::vec2 start{StartOffSetX, StartOffSetY}, way{OffSetX, OffSetY};
    glm::vec3 origin = sTransform->Position();
    auto show = [=](float t) {
        if (!sTransform->HasRect()) return sTransform->SetPosition(origin + glm::vec3(start + t * way, 0));
        // The anchors are read anew in each step and only the offset is replaced, so a size set by
        // others meanwhile stays. A start of 10 and a way of 100 lead from 10 to 110.
        Anchors anchors = sTransform->GetAnchors();
        anchors.offset = start + t * way;
        sTransform->SetAnchors(anchors);
    };
    co_await Animate(0, AniDuration, sTransform, show);
}

// Units on a board

Routine PlayerScaleRoutine(float startTime, float AniDuration, float Scale, Element unit) {
    co_await Delay(startTime);
    if (!unit) co_return;
    float from = unit->Scale().x;
    auto show = [=](float t) {
        // The sign stays on x alone, as it mirrors the unit: from -1 to -2 the middle is -1.5 on x
        // and 1.5 on the other axes.
        float scale = std::lerp(from, Scale, t);  // below 0 while it looks to the left
        unit->SetScale({scale, std::abs(scale), std::abs(scale)});
    };
    co_await Animate(0, AniDuration, unit, show);
}

Routine PlayerRotationRoutine(float startTime, float AniDuration, float rot, Element unit) {
    co_await Delay(startTime);
    if (!unit) co_return;
    // For -90 a unit that faces 90 turns up through 180 to 270. The last step then sets -90
    // itself, which is the same direction, so nothing jumps.
    float from = Yaw(*unit), to = rot > 0 ? rot : 270;
    auto show = [=](float t) { SetYaw(*unit, t < 1 ? std::lerp(from, to, t) : rot); };
    co_await Animate(0, AniDuration, unit, show);
}

Routine TutorialMoveRoutine(float startTime, float AniDuration, Element sTransform, float OffSetX,
                            float OffSetY, Ref<Animator> sPlayer) {
    co_await Delay(startTime);
    if (!sTransform) co_return;
    if (sPlayer) sPlayer->SetBool("boolGo", true);
    glm::vec3 origin = sTransform->Position(), way(OffSetX, OffSetY, 0);
    auto show = [=](float t) { sTransform->SetPosition(origin + t * way); };
    co_await Animate(0, AniDuration, sTransform, show);
    // The flag is cleared even if the moved object vanished on the way, since the animator is
    // checked by itself.
    if (sPlayer) sPlayer->SetBool("boolGo", false);
}

Routine UnitAmbientLightColorRoutine(Ptr<Material> sMaterial, float startTime, float AniDuration,
                                     Color ChangeColor) {
    co_await Delay(startTime);
    if (!sMaterial) co_return;
    // Read after the delay, so a change that ended meanwhile is continued from its last colour.
    Color from = sMaterial->GetColor("_Bright");
    auto show = [=](float t) { sMaterial->SetColor("_Bright", Color::Between(from, ChangeColor, t)); };
    co_await Animate(0, AniDuration, show);
}
Routine RimPowerRoutine(Ptr<Material> sMaterial, float startTime, float AniDuration, float nChangePower) {
    co_await Delay(startTime);
    if (!sMaterial) co_return;
    float from = sMaterial->GetFloat("_RimPower");
    auto show = [=](float t) { sMaterial->SetFloat("_RimPower", std::lerp(from, nChangePower, t)); };
    // There is no owner to watch here; the lambda holds the material that was checked above.
    co_await Animate(0, AniDuration, show);
}

// All that is seen

Routine AmbientLightColorRoutine(float startTime, float AniDuration, Color ChangeColor) {
    co_await Delay(startTime);
    Color from = Board::AmbientLight();
    // This light belongs to the board as a whole, so two of these routines at once would overwrite
    // each other's colour in every frame.
    auto show = [=](float t) { Board::SetAmbientLight(Color::Between(from, ChangeColor, t)); };
    co_await Animate(0, AniDuration, show);
}
Routine LightColorRoutine(float startTime, float AniDuration, Color ChangeColor, Ref<BoardLight> gameEnvLight,
                          Ref<Animator> gameEnvAnimator) {
    co_await Delay(startTime);
    // Without a light the fade and its time are skipped, and the animator starts right after the
    // delay. If the light vanishes during the fade, the animator still starts once the time is
    // over.
    if (gameEnvLight) {
        Color from = gameEnvLight->color;
        auto show = [=](float t) { gameEnvLight->color = Color::Between(from, ChangeColor, t); };
        co_await Animate(0, AniDuration, gameEnvLight, show);
    }
    if (!gameEnvAnimator) co_return;
    gameEnvAnimator->SetEnabled(true);
    gameEnvAnimator->SetBool("ThunderOn", true);
}

Routine TimeScaleRoutine(float startTime, float AniDuration, float start, float end) {
    return Animate(startTime, AniDuration, [=](float t) {
        // From 1 to 0.2 the middle sets 0.6. A scale of 0 is left alone, so this does not end a
        // pause that began meanwhile.
        if (Clock::TimeScale() > 0) Clock::SetTimeScale(std::lerp(start, end, t));  // else the game is paused
    });
}

// How long something takes

float GetAnimatorLength(const Ref<Animator>& anim, std::string_view track) {
    if (!anim) return 0;
    // A length below 0 stands for no such clip, and so does an empty name; both fall back to the
    // current state. A clip of length 0 counts as found.
    float length = track.empty() ? -1 : anim->ClipLength(track);
    return length >= 0 ? length : anim->StateLength();
}

float GetUI_EffectTime(const Element& effetTrans) {
    if (!effetTrans) return 0;
    // A missing animator gives 0 here, so it leads on to the particles just as one without a
    // length does.
    if (float length = GetAnimatorLength(effetTrans->FindIn<Animator>()); length > 0) {
        Trace(Format(" ---> DebugLoadTime, name=UtilFunction::GetUI_EffectTime() #1, AnimatorTime={0}",
                     length));
        return length;
    }
    Ref<Particles> particles = effetTrans->FindIn<Particles>();
    float duration = particles ? particles->Duration() : 0;
    Trace(
        Format(" ---> DebugLoadTime, name=UtilFunction::GetUI_EffectTime() #2, ParticleTime={0}", duration));
    return duration;
}

float SetUITween_ResetPlay(const Element& object) {
    float longest = 0;
    if (!object) return longest;
    for (auto& tween : object->FindAllIn<Tween>()) {
        tween->ResetToBeginning();
        tween->PlayForward();
        // The tweens run side by side, so the longest sum counts, not the total: 0.5 + 1 and 0 +
        // 1.2 give 1.5. Without tweens the result is 0.
        longest = std::max(longest, tween->delay + tween->duration);
    }
    return longest;
}

}  // namespace UtilFunction
