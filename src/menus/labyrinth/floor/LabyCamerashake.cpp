/*
 * Shakes the board camera after a short wait, together with the sound of a door, and puts it back
 * at rest.
 */
#include "menus/labyrinth/floor/LabyCamerashake.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/board/BoardCamera.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"
#include "framework/elements/UiElements.h"

COMPONENT(LabyCamerashake, Component) FIELDS(shakeAmount, shakeTime);

void LabyCamerashake::LabyrinthShake() {
    // A shake still running is stopped first, or two would move the camera at once.
    UtilFunction::SetUI_StopCoroutine(m_shaking);
    m_shaking = StartRoutine(Shake());
}

void LabyCamerashake::OnDisable() {
    // A shake cut short would otherwise leave the camera off its place.
    Shift({});
}

/// The camera rests at the origin of its rig.
void LabyCamerashake::Shift(glm::vec3 offset) {
    if (auto camera = GetObject().FindIn<BoardCamera>()) camera->GetObject().SetPosition(offset);
}

Routine LabyCamerashake::Shake() {
    constexpr float UNTIL_THE_DOOR_MOVES = 0.9f;
    co_await Seconds(UNTIL_THE_DOOR_MOVES);
    AudioController::PlayEffect("LABYRINTH_efx_door02");
    for (float left = shakeTime; left > 0; left -= Clock::Delta()) {
        glm::vec3 point(Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f));
        // Points outside the unit sphere are pulled onto it: (1, 1, 1), about 1.73 long, becomes 1
        // long. Shorter ones stay as they are, so no shift exceeds shakeAmount.
        Shift(point / std::max(1.f, glm::length(point)) * shakeAmount);
        co_await NextFrame();
    }
    Shift({});
}
