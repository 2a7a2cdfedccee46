#pragma once
#include "battle/field/Cue.h"
#include "battle/field/PlayerBase.h"

/// What the rules have begun and the flow carries on in its own time, and what a replay records.
struct FlowCues {
    using Unit = Ref<PlayerBase>;

    /// The attack of PlayerManager's `m_sAttackPlayer` was accepted; true when its cut scene is played.
    Cue<bool> RunAttackAnimation;
    /// The first strikes back at the second, when the texts of the blow have had so many seconds.
    Cue<Unit, Unit, float> RevengeAttackAnimation;
    Cue<Unit, float> DeadRoutine;  // its body stays for so many seconds
    Cue<Unit> FinalKill;           // this death decides the battle
    Cue<> CheckEndGame;
    Cue<> TurnDecided;  // the next unit is chosen: the moment for a `TurnDigest`

    Cue<Unit> AddActionData_Move;
    Cue<Unit> AddActionData_Pass;
    Cue<Unit, int, Ref<Hex>> AddActionData_Skill;  // the slot, and the field at which it aims
    Cue<> AddActionData_Escape;
};

extern Static<FlowCues> g_Flow;
