/*
 * Holds the one object above all screens and creates the first overlays with it. The static
 * methods reach it through `Instance`, which makes it when needed, or read s_manager directly
 * where asking must not create it. The fading ground is run by two routines: m_waiting sits out
 * the delay and then starts m_fading, which changes the alpha. Each is stopped before it is
 * replaced.
 */
#include "framework/overlays/GameUI_Notice.h"

#include "engine/base/Static.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "engine/screen/Image.h"
#include "framework/AppState.h"
#include "framework/elements/LanguageFonts.h"
#include "framework/elements/TimedRoutines.h"
#include "framework/elements/UiElements.h"
#include "framework/overlays/Overlay.h"

using namespace UtilFunction;

COMPONENT(GameUI_Notice, Component)
FIELDS(screenNotice, screenFullView, screenBlackBG, screenBlackTutorialBG, screenEmptyBG, screenFadeBG)
NEEDS(screenNotice, screenFullView);

/// Overlays that are made together with it, in the order in which they are drawn.
static constexpr const char* OVERLAYS[] = {"UITouchEffect", "UIQuestAlarm", "UISceneAnimWaiter",
                                           "UILoadScene", "UIWaiter"};

static Static<Ref<GameUI_Notice>> s_manager;

Ref<GameUI_Notice> GameUI_Notice::Instance() {
    // The return below relies on `OnCreate` of the new object to have filled s_manager; if the
    // template is missing, it stays empty.
    if (!*s_manager && !isShuttingDown()) Templates::Make("Prefabs/GameUI_Notice");
    return *s_manager;
}

void GameUI_Notice::OnCreate() {
    // A second copy removes itself, so the first stays the one in use. The pointer is set before
    // the overlays are made, because `Overlay::Make` asks for `Instance()` and would otherwise
    // start another notice.
    if (*s_manager) return GetObject().Destroy();
    *s_manager = this;
    Scenes::Keep(GetObject());
    for (const char* name : OVERLAYS) Overlay::Make(name);
}

void GameUI_Notice::ChangeTextFont() {
    // Reads the pointer directly: a change of font is no reason to create the notice.
    if (*s_manager) UtilFunction::ChangeTextFont(&(*s_manager)->GetObject());
}

// The grounds

void GameUI_Notice::EnableBlackBG(bool isShown) {
    if (auto notice = Instance()) SetUI_ActiveSelf(notice->screenBlackBG, isShown);
}
void GameUI_Notice::EnableTutorialBlackBG(bool isShown) {
    if (auto notice = Instance()) SetUI_ActiveSelf(notice->screenBlackTutorialBG, isShown);
}
void GameUI_Notice::EnableEmptyBG(bool isShown) {
    if (auto notice = Instance()) SetUI_ActiveSelf(notice->screenEmptyBG, isShown);
}

void GameUI_Notice::EnableFadeBG(bool bEnable, Color sColor, float Delay, float duration) {
    Ref<GameUI_Notice> notice = Instance();
    if (!notice || !notice->screenFadeBG) return;
    // A new request replaces one that still waits out its delay. A fade that already runs goes on
    // until `StartFade` is reached.
    SetUI_StopCoroutine(notice->m_waiting);
    notice->m_waiting = notice->StartRoutine(notice->FadeLater(bEnable, sColor, Delay, duration));
}

Routine GameUI_Notice::FadeLater(bool bEnable, Color sColor, float delay, float duration) {
    if (delay > 0) co_await Seconds(delay);
    screenFadeBG->SetColor(sColor);
    // Switched on after the colour is set, so it does not appear in the former one. A fade out
    // leaves this to the end of `Fade`, which switches it off.
    if (bEnable) SetUI_ActiveSelf(screenFadeBG, true);
    StartFade(bEnable, duration);
}

// Starts at once and, unlike `EnableFadeBG`, takes the ground's colour and active state as they
// are.
void GameUI_Notice::FadeBGFadeIn(float duration) {
    if (auto notice = Instance()) notice->StartFade(true, duration);
}
void GameUI_Notice::FadeBGFadeOut(float duration) {
    if (auto notice = Instance()) notice->StartFade(false, duration);
}
void GameUI_Notice::StartFade(bool isIn, float duration) {
    // Otherwise two fades would write the same alpha in turn.
    SetUI_StopCoroutine(m_fading);
    if (screenFadeBG) m_fading = StartRoutine(Fade(isIn, duration));
}
Routine GameUI_Notice::Fade(bool isIn, float duration) {
    // At share 0.25 the alpha is 0.25 on the way in and 0.75 on the way out. It replaces the alpha
    // of the colour given before.
    auto show = [=, this](float share) { screenFadeBG->SetAlpha(isIn ? share : 1 - share); };
    co_await Animate(0, duration, screenFadeBG, show);
    if (!isIn) SetUI_ActiveSelf(screenFadeBG, false);
}

bool GameUI_Notice::GetFadeBGActive() {
    // Asking must not create the notice; without one the answer is false.
    Ref<GameUI_Notice> notice = *s_manager;
    return notice && notice->screenFadeBG && notice->screenFadeBG->IsActive();
}
