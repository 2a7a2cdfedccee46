/*
 * Plays under the cover if there is one, else slides between the middle and a place outside the
 * canvas.
 */
#include "framework/SSuGUIMotionFade.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"
#include "framework/SceneMotions.h"

COMPONENT(SSuGUIMotionFade, SSuGUICoverAnimation);

void SSuGUIMotionFade::Play(AnimType state) {
    if (Cover()) return PlayUnderCover(state);
    Ref<Canvas> canvas = GetObject().FindAbove<Canvas>();
    bool isRight = state == AnimType::SHOW || state == AnimType::HIDE;
    // A canvas 1200 wide gives 1600, or -1600 for the BACK motions. Without a canvas it is 0 and
    // nothing moves.
    glm::vec2 outside{(canvas ? canvas->GetObject().Size().x : 0) * 4 / 3 * (isRight ? 1 : -1), 0};
    if (state == AnimType::SHOW || state == AnimType::SHOW_BACK)
        Slide(state, outside, {0, 0});
    else
        Slide(state, {0, 0}, outside);
}
