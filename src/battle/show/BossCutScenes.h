#pragma once
#include "battle/field/PlayerBase.h"
#include "battle/flow/TurnFlow.h"
#include "data/hero/DataHero_PhaseChangeInfo.h"

/// The scenes of bosses, which who has seen them may skip: the entrance of a raid boss, and a change of phase
/// between two turns. Seen, skipped or left out, the battle is the same. On the object of the
/// `PlayerManager`.
class BossCutScenes : public Component {
public:
    static constexpr float DARK_BEFORE_INTRO = 0.7f;  // seconds

    void OnEnable() override;

private:
    using Phase = Ptr<const DataHero_PhaseChangeInfo::groupData>;
    using Skill = Ptr<const DataHero_SkillBase::groupData>;

    void OnIntro(Ref<PlayerBase> boss, int skillID);
    Routine BossRaidIntroCutscene(Ref<PlayerBase> boss, Skill skill);

    void OnChange(Ref<PlayerBase> unit, bool isLightFading, float seconds);
    Routine TuronOverChangeUnit(Ref<PlayerBase> unit, TurnFlow::Pause pause);
    Routine ChangeOnItsField(Ref<PlayerBase> unit, Phase phase);
    Routine ChangeInCutScene(Ref<PlayerBase> unit, Phase phase, Skill skill);

    /// Until the skill's time is over, or the player skips the rest.
    Routine Watch(Skill skill, bool maySkip);

    bool m_isSkipped = false;
};
