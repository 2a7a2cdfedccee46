#pragma once
#include "battle/field/Cue.h"
#include "battle/field/PlayerBase.h"

/// What figures, effects and marks on the board are to show. Nothing that listens changes the outcome.
/// Delays are seconds of game time.
struct ShowCues {
    using Unit = Ref<PlayerBase>;
    using Node = DataHero_SkillBase::SkillEffectNodeType;

    // One unit.
    Cue<Unit> UnitPlaced;                        // by SetPos
    Cue<Unit, ACT> ActionChanged;                // from that one
    Cue<Unit, UnitAniType, bool> UnitAnimation;  // with DIE: whether the body sinks
    Cue<Unit, Unit> updateAttackRotation;        // turns to the second
    Cue<Unit, bool> ReviveDeadAnimation;         // lies down, or rises
    Cue<Unit, int> PhaseChanged;                 // to the model with that number
    Cue<Unit, bool> SetCurrentTurnOutLineEffect;
    Cue<Unit, float, std::string, Node> ShowBuffEffect;  // after a delay, the effect of that name
    Cue<Unit, std::string, bool> BuffEffectActive;
    Cue<Unit> BuffEffectAllDisable;
    Cue<Unit> InitMyAttackSkillEffect;  // its attack's effects go
    Cue<Unit> AddRageEffect;
    Cue<Unit, float> UpdateShowTouchPartTileMeterial;  // the health of a boss's part has changed
    Cue<Unit> InitTargetSkillEffect;                   // the effects of attacks on it go
    Cue<Unit, int> SetDamageMaterialRange;             // its edge flashes: 1 when it is hit, 2 when it dies
    Cue<Unit, bool> showDustEffect;

    // The board.
    Cue<float, std::string, Ref<Hex>> SummonSKillEffect;  // after a delay, an effect on a field
    Cue<> DrawBossRaidTargetRange;                        // where the raid boss will strike has changed
    Cue<bool> AllShowTouchPartTile;
    Cue<> PreLoadSkillEffect;
    Cue<bool> HighlightUnit;  // in automatic play all but the attacker and his targets lie in shade meanwhile
    Cue<std::string> ChangeEnvTheme;  // the picture of the light that the map's theme throws on units
    Cue<bool> FreezeEnemyTeam;        // grey and still, while the player arranges his team
};

extern Static<ShowCues> g_Show;
