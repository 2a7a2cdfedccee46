#pragma once
#include "battle/field/Cue.h"
#include "battle/field/PlayerBase.h"

/// The steps of the death that decides a battle, for the camera, the effects and the HUD.
struct FinaleCues {
    Cue<> StopTargetCamera;
    Cue<Ref<PlayerBase>> SetDeadTargetCamera;  // the close view of that unit
    Cue<> LiftTextOverlay;                     // the last numbers stay when the HUD goes
    Cue<> ZoomOnDeath;
    Cue<> DisibleResourceAmount;     // coins and crystals on their way vanish
    Cue<float, float> FadeToFinish;  // in so many seconds, to that opacity
};

extern Static<FinaleCues> g_Finale;
