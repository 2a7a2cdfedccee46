/*
 * Hands each entry's places and times to its tween and starts it from the beginning; entries
 * without a tween are passed over.
 */
#include "ui/effects/UITweenObject.h"

#include "engine/base/Describe.h"
#include "engine/motion/tweens/TweenPosition.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Object.h"

using st_UiTween = UITweenObject::st_UiTween;
DESCRIBE(st_UiTween, uiTween, fromPosition, toPosition, duration, delay)
COMPONENT(UITweenObject, Component) FIELDS(listTween);

void UITweenObject::RefreshObjects() {
    for (auto& entry : listTween) {
        if (!entry.uiTween) continue;
        TweenPosition& tween = *entry.uiTween;
        tween.from = entry.fromPosition;
        tween.to = entry.toPosition;
        tween.duration = entry.duration;
        tween.delay = entry.delay;
        tween.ResetToBeginning();
        tween.PlayForward();
        // Shown last, when the tween has its new values and is reset, so an old place is not seen
        // first.
        tween.GetObject().SetActive(true);
    }
}
