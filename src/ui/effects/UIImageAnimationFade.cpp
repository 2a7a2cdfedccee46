/*
 * Gives the picture the alpha at which its fade begins and leaves the rest to a timed routine.
 */
#include "ui/effects/UIImageAnimationFade.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Graphic.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(UIImageAnimationFade, Component) FIELDS(m_bFadeIn, m_nStartTime, m_duration);

void UIImageAnimationFade::OnEnable() {
    Ref<Graphic> picture = GetObject().Get<Graphic>();
    if (!picture) return;
    // Set at once, so the picture does not show its old alpha during `m_nStartTime`.
    picture->SetAlpha(m_bFadeIn ? 0 : 1);
    StartRoutine(m_bFadeIn ? UtilFunction::FadeInRoutine(m_nStartTime, m_duration, picture)
                           : UtilFunction::FadeOutRoutine(m_nStartTime, m_duration, picture));
}
