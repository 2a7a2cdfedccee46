/*
 * Pulse runs one cycle after another: up to MaxEmissive, a wait, down to LowEmissive, a wait. Each
 * Glow is awaited, so the steps never overlap.
 */
#include "battle/show/scripts/ZP_VFX_UnitEmissive_Blank.h"

#include "engine/board/BoardPart.h"
#include "engine/objects/ComponentClass.h"
#include "framework/elements/TimedRoutines.h"

COMPONENT(ZP_VFX_UnitEmissive_Blank, Component)
FIELDS(MaxEmissive, LowEmissive, BlankFaidInTime, BlankHighWaitTime, BlankFaidOutTime, BlankLowWaitTime);

Routine ZP_VFX_UnitEmissive_Blank::Pulse() {
    // Looked up again before each cycle; without a BoardPart the routine ends.
    while (GetObject().Get<BoardPart>()) {
        co_await Glow(LowEmissive, MaxEmissive, BlankFaidInTime);
        co_await Seconds(BlankHighWaitTime);
        co_await Glow(MaxEmissive, LowEmissive, BlankFaidOutTime);
        co_await Seconds(BlankLowWaitTime);
    }
}

Routine ZP_VFX_UnitEmissive_Blank::Glow(float from, float to, float seconds) {
    Ref<BoardPart> part = GetObject().Get<BoardPart>();
    // Halfway from 0.2 to 1 the value is 0.6.
    return UtilFunction::Animate(
        0, seconds, part, [=](float t) { part->OwnMaterial().SetFloat("_EmsPow", std::lerp(from, to, t)); });
}
