/*
 * Moves and fades the pieces of a tutorial frame, and keeps the arrow and its ring on the target.
 * Both effects run the same loop, CloseIn, which counts the rest of the way down and hands it to a
 * function that sets the place or the alpha. The arrow keeps no state: each call works out its
 * place afresh from the target and the game time.
 */
#include "menus/tutorial/engine/LDEffects.h"

#include "engine/base/Clock.h"
#include "engine/screen/Graphic.h"
#include "menus/tutorial/engine/LessonDirector.h"
#include "menus/tutorial/engine/LessonDirectorScript.h"

using namespace Quillmark::LessonDirector;

/// Shows what is left of the way, from 1 down to 0.
static Routine CloseIn(float speed, float nearEnough, std::function<void(float)> show) {
    const tutorial::State& now = tutorial::Now();
    // Remembered so that the loop notices when another frame has begun, and ends.
    int frameId = now.frameId;
    for (float rest = 1; rest > nearEnough && now.frameId == frameId && !now.ldObject->skipEffects;) {
        show(rest);
        co_await NextFrame();
        // Takes a share of what is left, so the motion slows down: at speed 5 and 0.02 seconds a
        // step, the rest goes 1, 0.9, 0.81. Such steps alone come ever closer to 0 without
        // reaching it, hence `nearEnough`.
        rest -= rest * speed * Clock::Delta();
    }
    show(0);
}

Routine LDEffects::effect_fly_in(Ref<Object> target, flyInDirection flyDirection, float flySpeed,
                                 float warpValue) {
    // The two enumerations name the sides in the same order, but only one has a middle.
    glm::vec2 way = WayTo(static_cast<arrow_pointing_direction>(static_cast<int>(flyDirection) + 1));
    glm::vec3 end = target->WorldPosition(), start = end;
    for (int axis : {0, 1})
        if (way[axis] != 0) start[axis] *= way[axis] * warpValue;
    constexpr float HALF_A_PIXEL = 0.5f;
    // At 500 away the effect ends when 0.001 of the way is left. The lower bound of 1 avoids a
    // division by zero when start and end are the same.
    return CloseIn(flySpeed, HALF_A_PIXEL / std::max(glm::distance(start, end), 1.f), [=](float rest) {
        if (target) target->SetWorldPosition(glm::mix(end, start, rest));
    });
}

Routine LDEffects::effect_fade_in(Ref<Graphic> target, float fadeSpeed) {
    // The alpha found at the call is the end of the fade, so the colour must be set before.
    return CloseIn(fadeSpeed, 1 / 255.f, [target, alpha = target->Alpha()](float rest) {
        if (target) target->SetAlpha(alpha * (1 - rest));
    });
}

/// The ring leaves free what stands on the target.
static void RunAround(Object& arrowUI, const Object& target) {
    constexpr float MARGIN = 8;
    Ref<Object> ring = arrowUI.FindPath("Ring");
    if (!ring) return;
    // Turns the target's size into the units of the arrow: 100 wide at scale 2, under an arrow of
    // scale 1, makes 200, and the margins make 216.
    glm::vec2 scale = glm::abs(glm::vec2(target.WorldScale()) / glm::vec2(arrowUI.WorldScale()));
    ring->SetSize(target.Size() * scale + 2 * MARGIN);
    ring->SetWorldPosition(glm::vec3(target.ToWorld() * glm::vec4(target.LocalRect().Center(), 0, 1)));
    ring->SetRotation(glm::inverse(arrowUI.Rotation()));  // it stands upright, wherever the hand comes from
}

void LDArrow::PointArrow(Object& arrowUI, const Object& target, const frameClass& frame) {
    glm::vec2 way = WayTo(frame.arrow_pointDirection);
    glm::vec2 place = target.LocalRect().Center() + frame.arrowOffset;
    // From the centre to the edge on the side of `way`; an effect stays at the centre.
    if (!frame.arrow_UIFX) place += way * target.Size() / 2.f;
    if (frame.arrow_useFloatingEffect) {
        auto swing = static_cast<float>(std::sin(Clock::GameTime() * frame.arrowFloating_Speed));
        // Swings between the place itself and the full range outward: with a range of 20, a sine
        // of 1 adds 0 and a sine of -1 adds 20.
        place += way * frame.arrowFloating_Range * (1 - swing) / 2.f;
    }
    // The picture of an effect stands above its pivot.
    float side = glm::degrees(std::atan2(way.y, way.x));
    // The arrow stands on the side of `way` and looks back at the target, hence the half turn: on
    // the right, the side is 0 and the angle -180.
    arrowUI.SetAngle(way == glm::vec2(0) ? 0 : side - (frame.arrow_UIFX ? 90 : 180));
    arrowUI.SetWorldPosition(glm::vec3(target.ToWorld() * glm::vec4(place, 0, 1)));
    RunAround(arrowUI, target);
}
