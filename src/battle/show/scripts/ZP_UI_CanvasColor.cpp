/*
 * Both fades run through one routine that sets the alpha of a CanvasGroup, which is added when
 * first needed.
 */
#include "battle/show/scripts/ZP_UI_CanvasColor.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(ZP_UI_CanvasColor, Component) HANDLERS(FadeIn, FadeOut, SetcRendAlpha);

void ZP_UI_CanvasColor::SetcRendAlpha(float val) {
    GetObject().GetOrAdd<CanvasGroup>()->SetAlpha(val);
}

void ZP_UI_CanvasColor::Fade(float from, float to, float duration) {
    // Two running fades would both write the alpha. A duration of 0 ends the old fade too, but
    // starts none.
    StopAllRoutines();
    auto show = [=, this](float t) { SetcRendAlpha(std::lerp(from, to, t)); };
    if (duration > 0) StartRoutine(UtilFunction::Animate(0, duration, show));
}
