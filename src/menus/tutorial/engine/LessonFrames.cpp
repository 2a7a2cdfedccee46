/*
 * Settles what a tutorial frame waits for and what the next one takes over. A frame with a target
 * looks up the toggle or button in it through DetectClicks, one without may open a popup,
 * LetListMove stops or frees the stored scroll view and layout, and Successor starts another frame
 * in the same style.
 */
#include "menus/tutorial/engine/LessonFrames.h"

#include "engine/screen/controls/Button.h"
#include "engine/screen/controls/ScrollView.h"
#include "engine/screen/controls/Toggle.h"
#include "engine/screen/layout/LayoutGroup.h"

bool frameClass::OpensPopup() const {
    return !HasTarget() &&
           (story_Index >= 1 || reward_Item >= 1 || (!popup_Story.empty() && popup_Story != "empty"));
}

// Needs a targetItem, since Target() is null without one. A toggle rules out any button, so when
// it is on already both fields end up null and a touch anywhere ends the frame.
void frameClass::DetectClicks() {
    detectUIToggleClicks = Target()->FindIn<Toggle>(Object::ACTIVE);
    detectUIButtonClicks = detectUIToggleClicks ? nullptr : Target()->FindIn<Button>(Object::ACTIVE);
    // One that is on already cannot be turned on.
    if (detectUIToggleClicks && detectUIToggleClicks->IsOn()) detectUIToggleClicks = nullptr;
}

void frameClass::LetListMove(bool moves) {
    if (detectUIScrollRect) detectUIScrollRect->SetEnabled(moves);
    if (detectUIScrollLayout) detectUIScrollLayout->SetEnabled(moves);
}

// A field that is not listed here starts at its default: text_flyIn is false again even if this
// frame had it set.
Ptr<frameClass> frameClass::Successor() const {
    auto next = New<frameClass>();
    auto carry = [&](auto... fields) { (((*next).*fields = this->*fields), ...); };
    using F = frameClass;
    carry(&F::useBackground, &F::background_fade_speed, &F::doHighlight, &F::detectUIButtonClicks,
          &F::detectUIToggleClicks, &F::detectUIScrollRect, &F::detectUIScrollLayout);
    carry(&F::useArrow, &F::arrow_useFloatingEffect, &F::arrow_UIFX, &F::arrow_pointDirection,
          &F::arrowOffset, &F::arrowFloating_Range, &F::arrowFloating_Speed, &F::arrow_useFadeIn,
          &F::arrow_fade_speed);
    carry(&F::target_outline, &F::outlineColor, &F::outlineThickness, &F::icon_fly_speed,
          &F::icon_fade_speed);
    carry(&F::useText, &F::text_fly_speed, &F::text_fade_speed, &F::text_Description, &F::text_Image,
          &F::text_NameID, &F::text_IsArrow, &F::text_pointDirection, &F::useAudio, &F::audioClip);
    return next;
}
