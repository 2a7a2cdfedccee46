#pragma once
#include "battle/field/PlayerBase.h"
#include "battle/flow/TurnFlow.h"
#include "data/hero/DataHero_PhaseChangeInfo.h"

/// Between two turns, plays how a unit changes into its next phase: with a cut scene, or with an effect on
/// its field. Either way the unit ends up the same. On the object of the `PlayerManager`.
class PhaseCutScene : public Component {
public:
    void OnEnable() override;

    /// Ends the cut scene now, if one is playing.
    void EndChangeUnitCutscene() { m_bCallEndChangeUnitCutscene = true; }

private:
    using Phase = Ptr<const DataHero_PhaseChangeInfo::groupData>;
    using Skill = Ptr<const DataHero_SkillBase::groupData>;

    void OnChange(Ref<PlayerBase> unit, bool isLightFading, float seconds);
    Routine TuronOverChangeUnit(Ref<PlayerBase> unit, TurnFlow::Pause pause);
    Routine ChangeOnItsField(Ref<PlayerBase> unit, Phase phase);
    Routine ChangeInCutScene(Ref<PlayerBase> unit, Phase phase, Skill skill);

    bool m_bCallEndChangeUnitCutscene = false;
};
