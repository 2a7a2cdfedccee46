#pragma once
#include "battle/field/PlayerBase.h"

struct Strike;

/// Plays an attack that the rules have accepted, up to the end of the turn: cut scene, swing, push and
/// damage, and the counter-attack. On the object of the `PlayerManager`.
///
/// All that changes the outcome happens in one routine, one thing after the other. Effects and motions run
/// beside it, and may be late.
class AttackSequence : public Component {
public:
    static Ref<AttackSequence> GetInstance();
    void OnEnable() override;
    bool IsPlaying() const { return m_playing && m_playing->IsRunning(); }

    /// Hides the HUD and all other units around a cut scene of this one, or shows them again.
    static void ClearStageFor(const Ref<PlayerBase>& unit, bool isCleared);
    static void ShowPlayer(const Ref<PlayerBase>& sAttacker, bool bShow);  // all others
    static Routine HitTimeDelay(float nDelay);                             // slow motion

private:
    void OnAttack(bool bPlayCutScene);
    void OnCounterAttack(Ref<PlayerBase> counterer, Ref<PlayerBase> attacker, float textSeconds);

    Routine RunAttackAnimation(bool bPlayCutScene);
    Routine PlayCutScene(Ptr<Strike> strike);
    Routine RevengeAttackAnimation(Ref<PlayerBase> counterer, Ref<PlayerBase> attacker);
    Routine PincerAnimation(Ref<PlayerBase> partner, Ref<PlayerBase> target);
    Routine Land(Ptr<Strike> strike);
    float Resolve(const Strike& strike);

    Ptr<RunningRoutine> m_playing;
    Ref<PlayerBase> m_counterer;  // who will strike back
};
