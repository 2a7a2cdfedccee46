/*
 * Switches the listed scene objects on and off as the base class reports the pointer, and hands
 * the same state to their animators. Both directions go through one delayed call.
 */
#include "ui/tooltips/GameToolTip.h"

#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(GameToolTip, TooltipTrigger) FIELDS(listTooltipObject, FadeSpeed, moveMousePosition);

void GameToolTip::OnCreate() {
    for (auto& object : listTooltipObject) UtilFunction::SetActiveObject(object, false);
}

bool GameToolTip::OnShowToolTip() {
    // The refusal leaves the base class's flag down, so no hide follows it either.
    if (moveMousePosition) return false;
    ShowToolTip(true, WaitForShow);
    return true;
}

void GameToolTip::OnHideToolTip(float wait) {
    ShowToolTip(false, wait);
}

void GameToolTip::ShowToolTip(bool isShown, float wait) {
    auto show = [this, isShown] {
        for (auto& object : listTooltipObject) {
            UtilFunction::SetActiveObject(object, isShown);
            Ref<Animator> animator = object ? object->Get<Animator>() : nullptr;
            if (!animator) continue;
            // Set on every change, so a new FadeSpeed counts from the next show or hide.
            animator->SetSpeed(FadeSpeed);
            animator->SetBool("Fade", isShown);
        }
    };
    CallLater("ToolTip", wait, show);
}
