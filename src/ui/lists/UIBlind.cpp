/*
 * Holds an opaque black graphic over a list and takes it away through a coroutine, which waits for
 * the list's own motion before it fades.
 */
#include "ui/lists/UIBlind.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Graphic.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "ui/lists/LoopScrollView.h"

using namespace UtilFunction;

COMPONENT(UIBlind, Component) FIELDS(m_blind, m_scrollView, delaytime, m_duration) NEEDS(m_blind);

void UIBlind::SetBlind() {
    // A fade still running from an earlier call would go on and hide the graphic again.
    StopAllRoutines();
    m_blind->SetColor({0, 0, 0, 1});
    SetUI_ActiveSelf(m_blind, IsActive());
}

void UIBlind::OnDisable() {
    SetUI_ActiveSelf(m_blind, false);  // its fade ends here, and nobody would take it away later
}

void UIBlind::FadeOutBlind() {
    StartRoutine(PlayAlpha());
}

Routine UIBlind::PlayAlpha() {
    while (m_scrollView && m_scrollView->IsMoving()) co_await EndOfFrame();
    co_await FadeOutRoutine(delaytime, m_duration, m_blind);
    SetUI_ActiveSelf(m_blind, false);
}
