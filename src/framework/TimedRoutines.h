#pragma once
#include <functional>
#include <string_view>

#include "engine/objects/Object.h"

class Animator;
class CanvasGroup;
class Graphic;
class Slider;

/// Small animations, as routines for the caller to start: `StartRoutine(FadeInRoutine(0, 0.3f, m_text))`.
/// They end when what they move is gone. `startTime` is the delay before, `AniDuration` the length, in
/// seconds of game time.
namespace UtilFunction {

Routine FadeInRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor);
Routine FadeInRoutine(float startTime, float AniDuration, Ref<CanvasGroup> objectColor);
Routine FadeInToRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor, float nAlpha);
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor);
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<CanvasGroup> objectColor);

Routine UnitHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider, float nGagueValue);
Routine UnitChangeMaxHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider,
                                    float nGagueValue);  // from full

Routine ActiveRoutine(float startTime, bool bisActive, Ref<Object> sObject);
Routine ScaleRoutine(float startTime, float AniDuration, float Scale, Ref<Object> sObject);
/// On by `OffSet`, from `StartOffSet`. That counts from the anchors of a rectangle, else from where the
/// object stands.
Routine MoveRoutine(float startTime, float AniDuration, Ref<Object> sObject, float OffSetX, float OffSetY,
                    float StartOffSetX, float StartOffSetY);
Routine TurnRotationRoutine(float startTime, float AniDuration, float rot, Ref<Object> sObject);
Routine TimeScaleRoutine(float startTime, float AniDuration, float start, float end);

/// What they are made of: after the delay it calls `show` each frame with the share of the time that has
/// passed, from 0 on, and at the end with exactly 1. It ends when `owner` is gone.
Routine Animate(float startTime, float AniDuration, Ref<Tracked> owner, std::function<void(float)> show);

/// Seconds of that clip; of what it plays now without a name.
float GetAnimatorLength(const Ref<Animator>& anim, std::string_view track = {});
/// Seconds until an effect is over: of the first animator in it, else of its particles.
float GetUI_EffectTime(const Ref<Object>& effetTrans);
/// Plays every tween in the object from its beginning; the seconds until the last one ends.
float SetUITween_ResetPlay(const Ref<Object>& object);

}  // namespace UtilFunction
