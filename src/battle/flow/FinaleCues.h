#pragma once
#include "battle/field/Cue.h"

/// The steps of the death that decides a battle, for the effects and the HUD.
struct FinaleCues {
    Cue<> DisibleResourceAmount;     // coins and crystals on their way vanish
    Cue<float, float> FadeToFinish;  // in so many seconds, to that opacity
};

extern Static<FinaleCues> g_Finale;
