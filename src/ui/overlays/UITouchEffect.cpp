/*
 * Plays particles and a sound for an accepted press, taking the particles from a pool that grows
 * when no copy is idle. A copy switches itself off when it ends, and that switch is how AddEffect
 * knows it can be used again. The sleep screen is reached through static calls that do nothing
 * when the overlay or its uiSleepBlack is absent.
 */
#include "ui/overlays/UITouchEffect.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/motion/Particles.h"
#include "engine/objects/ComponentClass.h"
#include "engine/screen/input/Input.h"
#include "engine/screen/input/TapSeries.h"
#include "framework/AudioController.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/scenes/SSSceneManager.h"
#include "ui/overlays/UISleepBlack.h"

using namespace UtilFunction;

COMPONENT(UITouchEffect, Overlay) FIELDS(_particle, touchSoundFile, uiSleepBlack) NEEDS(_particle);

void UITouchEffect::OnCreate() {
    SetUI_ActiveSelf(_particle, false);
}

void UITouchEffect::OnUpdate() {
    if (!Input::IsPressed() || TapSeries::IsRefused()) return;
    // While time stands still or a scene coroutine is awaited, a press leaves neither spark nor
    // sound.
    if (Clock::TimeScale() > 0 && !SSSceneManager::IsWaitSceneCoroutine()) ShowTouch();
}

void UITouchEffect::ShowTouch() {
    Ref<Particles> effect = AddEffect();
    if (!effect) return;
    // Moved before it is switched on, so that a reused copy does not appear at its last place.
    effect->GetObject().SetWorldPosition({Input::Position(), 0});
    SetUI_ActiveSelf(effect, true);
    PlaySound();
}

/// One that has ended, or a new one.
Ref<Particles> UITouchEffect::AddEffect() {
    for (auto& effect : effectQueue)
        if (!GetUI_ActiveSelf(effect)) return effect;
    Ref<Particles> effect = AddChild(_particle->GetObject().Parent(), _particle, true);
    if (!effect) return {};
    // The number is the pool's size before the copy joins it, so the first gets 0 and the second
    // 1.
    effect->GetObject().SetName(Format("{0}_{1}", _particle->GetObject().Name(), effectQueue.size()));
    effect->ended.Add(Safe([effect] { SetUI_ActiveSelf(effect, false); }));
    effectQueue.push_back(effect);
    return effect;
}

void UITouchEffect::PlaySound() {
    // With this scene on top, touches are silent but still give sparks.
    if (!touchSoundFile.empty() && SSSceneManager::GetTopSceneName() != "ZiVuriPlay02")
        AudioController::PlayEffect(touchSoundFile);
}

void UITouchEffect::SetTouchEffect(bool isShow) {
    // Switching the common parent hides the template and its copies together, while each copy
    // keeps its own switch for AddEffect to read.
    if (auto touch = Instance()) SetUI_ActiveSelf(touch->_particle->GetObject().Parent(), isShow);
}

void UITouchEffect::HideTouch() {
    if (auto touch = Instance())
        for (auto& effect : touch->effectQueue) SetUI_ActiveSelf(effect, false);
}

void UITouchEffect::Set_SleepMode() {
    auto touch = Instance();
    if (touch && touch->uiSleepBlack) touch->uiSleepBlack->Set_SleepMode();
}
void UITouchEffect::SetBlackScreen(bool isBack, bool isDirect) {
    auto touch = Instance();
    if (touch && touch->uiSleepBlack) touch->uiSleepBlack->SetBlackScreen(isBack, isDirect);
}
void UITouchEffect::KeepAwake() {
    auto touch = Existing<UITouchEffect>("UITouchEffect");
    if (touch && touch->uiSleepBlack) touch->uiSleepBlack->KeepAwake();
}
bool UITouchEffect::IsShowingWaiter() {
    auto touch = Existing<UITouchEffect>("UITouchEffect");
    return touch && touch->uiSleepBlack && touch->uiSleepBlack->IsShowingWaiter();
}
