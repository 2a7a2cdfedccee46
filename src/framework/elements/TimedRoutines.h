#pragma once
#include <functional>
#include <string_view>

#include "framework/elements/Element.h"

class Animator;
class BoardLight;
class CanvasGroup;
class Graphic;
class Material;
class Slider;
struct Color;

/// Small animations, as routines for the caller to start: `StartRoutine(FadeInRoutine(0, 0.3f, m_text))`.
/// They end when what they move is gone. `startTime` is the delay before, `AniDuration` the length, in
/// seconds of game time.
namespace UtilFunction {

// What stands on screens.
Routine FadeInRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor);
Routine FadeInRoutine(float startTime, float AniDuration, Ref<CanvasGroup> objectColor);
Routine FadeInToRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor, float nAlpha);
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<Graphic> objectColor);
Routine FadeOutRoutine(float startTime, float AniDuration, Ref<CanvasGroup> objectColor);
Routine UnitHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider, float nGagueValue);
Routine UnitChangeMaxHPGaugeRoutine(float startTime, float AniDuration, Ref<Slider> sSlider,
                                    float nGagueValue);  // from full
Routine TurnRotationRoutine(float startTime, float AniDuration, float rot, Element sTransform);

// Any object.
Routine ActiveRoutine(float startTime, bool bisActive, Element sObject);
Routine ScaleRoutine(float startTime, float AniDuration, float Scale, Element textT);
/// On by `OffSet`, from `StartOffSet`. That counts from the anchors of a rectangle, else from where the
/// object stands.
Routine MoveRoutine(float startTime, float AniDuration, Element sTransform, float OffSetX, float OffSetY,
                    float StartOffSetX, float StartOffSetY);

// Units on a board.
Routine PlayerScaleRoutine(float startTime, float AniDuration, float Scale, Element unit);
/// Turns it around its upright axis to `rot` degrees; one below 0 is reached the long way round, over 270.
Routine PlayerRotationRoutine(float startTime, float AniDuration, float rot, Element unit);
/// Walks on by `OffSet`; its animator is told so.
Routine TutorialMoveRoutine(float startTime, float AniDuration, Element sTransform, float OffSetX,
                            float OffSetY, Ref<Animator> sPlayer);
Routine UnitAmbientLightColorRoutine(Ptr<Material> sMaterial, float startTime, float AniDuration,
                                     Color ChangeColor);
Routine RimPowerRoutine(Ptr<Material> sMaterial, float startTime, float AniDuration, float nChangePower);

// All that is seen.
Routine AmbientLightColorRoutine(float startTime, float AniDuration, Color ChangeColor);
/// The light on the land. Then it thunders again, where the surroundings have an animator for that.
Routine LightColorRoutine(float startTime, float AniDuration, Color ChangeColor, Ref<BoardLight> gameEnvLight,
                          Ref<Animator> gameEnvAnimator);
Routine TimeScaleRoutine(float startTime, float AniDuration, float start, float end);

/// What they are made of: after the delay it calls `show` each frame with the share of the time that has
/// passed, from 0 on, and at the end with exactly 1; no more once `owner` is gone.
Routine Animate(float startTime, float AniDuration, Ref<Tracked> owner, std::function<void(float)> show);
Routine Animate(float startTime, float AniDuration, std::function<void(float)> show);

/// Seconds of that clip; of what it plays now without a name.
float GetAnimatorLength(const Ref<Animator>& anim, std::string_view track = {});
/// Seconds until an effect is over: of the first animator in it, else of its particles.
float GetUI_EffectTime(const Element& effetTrans);
/// Plays every tween in the object from its beginning; the seconds until the last one ends.
float SetUITween_ResetPlay(const Element& object);

}  // namespace UtilFunction
