#pragma once
#include "engine/objects/Object.h"

class CanvasGroup;
class Image;
class Slider;
class Label;

/// Small animations, as routines for the caller to start: `StartRoutine(FadeInRoutine(0, 0.3f, m_text))`.
/// `startTime` is the delay before, `AniDuration` the length, in seconds of game time.
namespace UtilFunction {

Routine FadeInRoutine(float startTime, float AniDuration, Ref<Label> text);
Routine FadeInRoutine(float startTime, float AniDuration, Ref<Image> image);
Routine FadeInRoutine(float startTime, float AniDuration, Ref<CanvasGroup> group);
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<Label> text);
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<Image> image);
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<CanvasGroup> group);
Routine FadeInToRoutine(float startTime, float AniDuration, Ref<Image> image, float nAlpha);

Routine UnitHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider, float nGagueValue);
Routine UnitChangeMaxHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider,
                                    float nGagueValue);  // from full

Routine ActiveRoutine(float startTime, bool bisActive, Ref<Object> sObject);
Routine ScaleRoutine(float startTime, float AniDuration, float Scale, Ref<Object> object);
/// From `StartOffSet` on by `OffSet`: on the anchored place of a rectangle; else counted from where it
/// stands.
Routine MoveRoutine(float startTime, float AniDuration, Ref<Object> object, float OffSetX, float OffSetY,
                    float StartOffSetX = 0, float StartOffSetY = 0);
Routine TurnRotationRoutine(float startTime, float AniDuration, float rot, Ref<Object> object);
Routine TimeScaleRoutine(float startTime, float AniDuration, float start, float end);

/// Plays every tween in the object from its beginning; the seconds until the last one ends.
float SetUITween_ResetPlay(const Ref<Object>& object);

}  // namespace UtilFunction
