/*
 * Waits, then plays the tween from its beginning, for as long as its object is switched on.
 */
#include "ui/effects/UITweenLoop.h"

#include "engine/motion/tweens/Tween.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"

COMPONENT(UITweenLoop, Component) FIELDS(_LoopDuration, _TweenObj);

void UITweenLoop::OnEnable() {
    StartRoutine(playTweenCR());
}

Routine UITweenLoop::playTweenCR() {
    while (_TweenObj && _TweenObj->GetObject().ActiveSelf()) {
        co_await Seconds(_LoopDuration);
        // Asked again, as the tween may have gone or been switched off during the wait.
        if (!_TweenObj || !_TweenObj->GetObject().ActiveSelf()) co_return;
        _TweenObj->ResetToBeginning();
        _TweenObj->PlayForward();
    }
}
