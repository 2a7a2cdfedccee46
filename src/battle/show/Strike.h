#pragma once
#include "battle/field/PlayerBase.h"
#include "battle/field/map/Hex.h"
#include "data/vfx/DataVFX_VFX.h"

/// One blow as it is played: an attack, the answer to it, or a friend's part in it. Its routines show effects
/// and motions at the times that the tables say, and change nothing.
struct Strike : Counted {
    enum Kind { ATTACK, COUNTER, PINCER };

    /// With the attacker's selected skill, which must have its row.
    Strike(Kind kind, Ref<PlayerBase> attacker, Ref<PlayerBase> target);

    Kind kind;
    Ref<PlayerBase> attacker, target;  // there may be no target
    Units targets;                     // all that it hits
    Hexes hexes;
    Ptr<const DataHero_SkillBase::groupData> skill;
    UnitSkillData times;  // without the skill's slot: no delays
    int effectKey = 0;
    Ptr<const DataVFX_VFX::groupData> look;  // may be empty

    bool Harms() const { return skill->eSkillType == PlayerBase::SkillType::Attack; }
    bool Shoots() const;
    /// Who flinches and is pushed: of a counter-attack by hand, only the one whom it answers.
    Units Shaken() const;

    /// From the beginning of the attacker's motion to the moment at which its blow or its missile lands. The
    /// rest runs on `stage` meanwhile.
    static Routine Swing(Ptr<Strike> strike, Ref<Component> stage);
    static Routine Shoot(Ptr<Strike> strike, Ref<Component> stage);
    /// From that moment on, what is seen on the targets.
    void ShowImpact(Component& stage);
};
