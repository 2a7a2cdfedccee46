#pragma once
#include "battle/field/PlayerBase.h"

class Animator;

/// For the sounds that rows of tables may leave out.
void PlayIfNamed(const std::string& sound);

/// What is seen of a unit: its model, which plays its motions and looks to the left or to the right. On the
/// unit's object, whose yaw says where it really looks. A unit without a model does nothing here.
class UnitFigure : public Component {
public:
    static UnitFigure& Of(PlayerBase& unit);
    void OnCreate() override;

    Ref<Object> Model() const { return m_model; }  // of its present phase; may be empty
    const Ref<Animator>& m_sUnitAction() const { return m_animator; }
    void SetFigure(std::string_view figure);
    void ShowPhase(int model);

    /// With DIE and `bMoveDead` the body sinks away.
    void UnitAnimation(UnitAniType eAnitype, bool bMoveDead);
    /// "Go", "Damage", "Atk", "Die", or else a state of its animator.
    void UnitAnimation(std::string_view ActionName, bool bIsReset);
    void ReviveDeadAnimation(bool liesDown);
    bool PlayEntrance();  // false when it has none
    bool IsGuarding() const;
    void DisableRaidBossCutsceneAniEffect();

    /// Plays an attack, up to the moment at which its clip says that the blow lands.
    static Routine Attack(Ref<UnitFigure> figure, UnitAniType kind);
    void LandBlow() { m_blows++; }
    /// A trigger of content/animators/UnitBody.xml, which moves the figure as a whole.
    void MoveBody(std::string_view trigger);
    /// The unit was put elsewhere: its model follows from there, and leaves ghosts.
    void SlideFrom(glm::vec3 place);

    // Where it looks. Towers and units that are held never turn.
    void updateAttackRotation(bool bFilp);                 // at rest: true is to the right
    void updateAttackRotation(const PlayerBase& sTarget);  // never to a friend
    void LookAlong(glm::vec3 way);
    void TurnTowards(glm::vec3 way, float share);
    /// Back to straight left or right: at once after a walk, else slowly.
    void CorrectionPlayerRotation(bool bMove);
    void StopCorrectionPlayerRotation();

    void Hover(float height, float share);  // its model goes that share of the way to that height
    float GlideSeconds() const;             // of a unit that does not walk; 0 when it has no clip for that

protected:
    std::vector<Ref<Object>> lChangeUnitPrefab;  // a model for each phase, where it has several
    std::vector<Ref<Object>> lRaidBossCutsceneAniEffect;

private:
    void UseModel(const Ref<Object>& model);
    void OnStateEntered(std::string state);
    void Trigger(std::string_view name);
    void Set(std::string_view name, bool value);
    void Walk();
    void RaidMoveAnimation();
    void StopWalking();
    void Die(bool sinks);
    void Stagger();
    void ShowEffect(const std::string& name, bool isShown, DataHero_SkillBase::SkillEffectNodeType node = {});
    Routine ShowShadowLater(float seconds, bool isShown);
    float Yaw() const;  // degrees from 0 to 360; 90 is to the right
    void SetYaw(float degrees);

    Ref<PlayerBase> m_unit;
    Ref<Object> m_model;
    Ref<Animator> m_animator, m_body;
    std::string m_state;  // of the animator
    int m_blows = 0;
    Ptr<RunningRoutine> m_sCorrectionRotationCoroutine;
};

/// Hands the cues of the rules to the figures of the units. On the object of the `PlayerManager`.
class UnitFigures : public Component {
public:
    void OnEnable() override;

private:
    void OnAnimation(Ref<PlayerBase> unit, UnitAniType kind, bool sinks);
    void OnTurnTo(Ref<PlayerBase> unit, Ref<PlayerBase> target);
    void OnRevive(Ref<PlayerBase> unit, bool liesDown);
    void OnPhase(Ref<PlayerBase> unit, int model);
    void OnUnitPlaced(Ref<PlayerBase> unit);
};
