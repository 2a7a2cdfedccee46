/*
 * Blends linearly between the two alphas and looks for its target anew at each call, the group
 * before the graphic; an object with neither stays as it is.
 */
#include "engine/motion/tweens/TweenAlpha.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/CanvasGroup.h"
#include "engine/screen/Graphic.h"

COMPONENT(TweenAlpha, Tween) FIELDS(from, to);

void TweenAlpha::Show(float share) {
    float alpha = glm::mix(from, to, share);
    if (Ref<CanvasGroup> group = GetObject().Get<CanvasGroup>())
        group->SetAlpha(alpha);
    else if (Ref<Graphic> graphic = GetObject().Get<Graphic>())
        graphic->SetAlpha(alpha);
}
