/*
 * Plays a strike as an animation with its sound, and keeps the calling routine waiting until it is
 * over.
 */
#include "menus/runes/level/RuneAnvil.h"

#include <algorithm>

#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/AudioController.h"

COMPONENT(RuneAnvil, Component) FIELDS(uifx_Rine_powerup) NEEDS(uifx_Rine_powerup);

static void SoundOfStrike(bool succeeds) {
    AudioController::PlayEffect(succeeds ? "RUNE_powerup_success" : "RUNE_powerup_fail");
}

Routine RuneAnvil::Strike(bool succeeds, bool isHeard) {
    constexpr int MOST_FRAMES_TO_BEGIN = 30;
    const char* trigger = succeeds ? "TriggerSuccess" : "TriggerFail";
    uifx_Rine_powerup->SetTrigger(trigger);
    // The trigger takes effect frames later, and until then StateLength would measure the earlier
    // state. The limit of 30 frames keeps the routine from hanging.
    for (int frames = 0; uifx_Rine_powerup->StateTag() == "PowerState" && frames < MOST_FRAMES_TO_BEGIN;
         ++frames)
        co_await EndOfFrame();
    // A trigger not yet used up would set off another strike later.
    uifx_Rine_powerup->ResetTrigger(trigger);
    if (isHeard) SoundOfStrike(succeeds);
    // A state of 1 second is waited for 2, one of 8 for 5.
    float seconds = std::clamp(uifx_Rine_powerup->StateLength(), 2.f, 5.f);
    co_await Seconds(seconds);
}

Routine RuneAnvil::StrikeBriefly(bool succeeds) {
    uifx_Rine_powerup->Play(succeeds ? "UIFX_Rune_powerup_multi_1" : "UIFX_Rune_powerup_multi_2");
    SoundOfStrike(succeeds);
    co_await Seconds(uifx_Rine_powerup->StateLength());
}
