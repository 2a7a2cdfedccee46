/*
 * Supplies the slide for when there is no cover; the base then moves it frame by frame.
 */
#include "framework/motions/SSuGUIMotionFade.h"

#include "engine/objects/ComponentClass.h"
#include "engine/screen/Canvas.h"

COMPONENT(SSuGUIMotionFade, SSuGUICoverAnimation);

void SSuGUIMotionFade::PlayWithoutCover(AnimType state) {
    Ref<Canvas> canvas = GetObject().FindAbove<Canvas>();
    bool isRight = state == AnimType::SHOW || state == AnimType::HIDE;
    // On a canvas 1200 wide this is 1600 to the right, or -1600 for the two BACK kinds. Without a
    // canvas it is 0 and nothing moves.
    glm::vec2 outside{(canvas ? canvas->GetObject().Size().x : 0) * 4 / 3 * (isRight ? 1 : -1), 0};
    if (state == AnimType::SHOW || state == AnimType::SHOW_BACK)
        Slide(state, outside, {0, 0});
    else
        Slide(state, {0, 0}, outside);
}
