/*
 * Decides whether the condition of a passive or of a side effect holds, and reports those that do
 * to Fired. Each public check packs what it knows into a Question, and IsSo looks up the row for
 * the condition type. The row's function runs only if the check offers one of the kinds of
 * knowledge that the row names, which keeps it from reading pointers that were not set. Chances
 * are compared with seeds before the condition is asked. The marks for the HUD go through IsSo
 * directly, so they report nothing.
 */
#include "battle/rules/effects/Conditions.h"

#include "battle/rules/RuleTerms.h"
#include "util/hero/Fired.h"

namespace Conditions {
namespace {

using namespace RuleTerms;
using enum SystemEffectConditionType;

/// What a check knows. A condition names the checks in which it can be asked.
enum Knows { OWN = 1, OTHER = 2, BLOW = 4, SIDE_EFFECT = 8 };

// Lives only as long as one check, since it refers to the caller's units and blow without owning
// them. About fills it by position for side effects, so the order of the first fields matters.
struct Question {
    SystemEffectConditionType type;
    int value, value2;
    const PlayerBase& my;
    // Null when there is no opponent; IsSo then withholds OTHER, and the rows that need one are
    // not run.
    const PlayerBase* other = nullptr;
    const InGameAttackTargetState* blow = nullptr;
    // Set by CheckRunBuff alone, so only rows asked in SIDE_EFFECT and nowhere else may read it.
    const Successes* successes = nullptr;
    bool turnEnds = false;
    Ref<PlayerBase> giver;  // of a passive for the team
};
using Ask = const Question&;

// Avoids a division by zero: of 0 matches only a count of 0. With value 3, My_Action_Turn_Current
// holds at turn counts 2, 5 and 8, because it adds one first, and My_Action_Turn_Current_First at
// 0, 3 and 6.
bool IsMultiple(int count, int of) {
    return of == 0 ? count == 0 : count % of == 0;
}

// Counts the living of one side without the parts of big units, so a boss with parts counts once.
int Living(bool team) {
    return static_cast<int>(std::ranges::count_if(PlayerManager::GetAllUnit(), [=](auto& unit) {
        return unit->m_bPlayerTeam == team && !unit->bDead && !unit->IsDummy();
    }));
}

bool HasUsedSkillOfType(const PlayerBase& unit, int type) {
    // A skill that is merely selected does not count until the unit has used it.
    if (!unit.m_bUsedSkill) return false;
    auto skill = unit.SelectedSkill();
    return skill && static_cast<int>(skill->eSkillType) == type;
}

// Compared without an opponent, or two passives could ask each other for ever.
int AttackOf(const PlayerBase& unit) {
    return HeroOf(unit).GetAtk(unit, ElementRelationType::DRAW, nullptr);
}
int DefenceOf(const PlayerBase& unit) {
    return HeroOf(unit).GetDef(unit, nullptr);
}
int SpeedOf(const PlayerBase& unit) {
    return HeroOf(unit).GetTurnSpeed(unit);
}
int ResistanceOf(const PlayerBase& unit) {
    return HeroOf(unit).GetResistance(unit, nullptr);
}
int MoveOf(const PlayerBase& unit) {
    return HeroOf(unit).GetMoveRange(unit);
}

/// The side effect with that number, from 1.
bool HasWorked(Ask a) {
    // Value 1 means bit 0. A value of 0 wraps round to a huge place, which the size check turns
    // into false before test could throw.
    auto place = static_cast<size_t>(a.value - 1);
    return place < a.successes->size() && a.successes->test(place);
}

bool GaugeIsAsAsked(Ask a) {
    enum { AT_LEAST, AT_MOST };
    // With value 0 and value2 50 a gauge of 60 holds; with value 1 it does not. Values other than
    // these two never hold.
    int gauge = ToInt(a.other->GetTurnValue());
    return (a.value == AT_LEAST && gauge >= a.value2) || (a.value == AT_MOST && gauge <= a.value2);
}

bool EnoughWereDispelled(Ask a) {
    enum { BUFFS, DEBUFFS };
    // Compares the counts from before and after: 3 buffs at first and 1 now makes 2 dispelled,
    // enough for a value2 of 2 but not of 3.
    return (a.value == BUFFS && a.blow->nInitBuffCount - a.blow->nCurrentBuffCount >= a.value2) ||
           (a.value == DEBUFFS && a.blow->nInitDeBuffCount - a.blow->nCurrentDeBuffCount >= a.value2);
}

// One row of the table. A row asked in OTHER may follow the other pointer, and one asked in BLOW
// or SIDE_EFFECT the blow pointer. A BLOW row has to test the other pointer itself, since a blow
// may be checked without an opponent.
struct Condition {
    SystemEffectConditionType type;
    int askedIn;
    bool (*holds)(Ask);
};

// clang-format off
constexpr Condition CONDITIONS[] = {
    {None, OWN, [](Ask) { return true; }},
    {Pass, OWN, [](Ask) { return true; }},

    // The unit itself.
    {My_Action_Turn_After, OWN, [](Ask a) { return a.my.m_nRunActionTurnCount >= a.value; }},
    {My_Action_Turn_Before, OWN, [](Ask a) { return a.my.m_nRunActionTurnCount < a.value; }},
    {My_Action_Turn_Current, OWN,
     [](Ask a) { return a.my.m_nRunActionTurnCount >= 1 && IsMultiple(a.my.m_nRunActionTurnCount + 1, a.value); }},
    {My_Action_Turn_Current_First, OWN,
     [](Ask a) { return IsMultiple(a.my.m_nRunActionTurnCount, a.value); }},
    {Live_Passive_Parent_Player, OWN,
     [](Ask a) { return PlayerManager::GetInstance()->CheckLivePlayer(a.giver); }},
    {Fail_Critial_Hit, OWN, [](Ask a) { return HeroOf(a.my).m_nLastAttack_CriticalHit == 0; }},
    {My_CurHp_Pecent_Above, OWN, [](Ask a) { return a.my.GetHPPecent() >= ToFloat(a.value); }},
    {My_CurHp_Pecent_Below, OWN, [](Ask a) { return a.my.GetHPPecent() <= ToFloat(a.value); }},
    {My_Buff_Count_Above, OWN, [](Ask a) { return Buffs(a.my) >= a.value; }},
    {My_Buff_Count_Below, OWN, [](Ask a) { return Buffs(a.my) <= a.value; }},
    {My_DeBuff_Count_Above, OWN, [](Ask a) { return Debuffs(a.my) >= a.value; }},
    {My_DeBuff_Count_Below, OWN, [](Ask a) { return Debuffs(a.my) <= a.value; }},
    {My_Specific_Buff, OWN, [](Ask a) { return EffectsOf(a.my).FindBuff(a.value); }},
    {TurnEnd_Delete_My_Buff, OWN,
     [](Ask a) { return a.turnEnds && EffectsOf(a.my).CheckPreSubBuff(BuffType::BUFF); }},
    {MY_TEAM_LIVE_COUNT_Above, OWN, [](Ask a) { return Living(a.my.m_bPlayerTeam) >= a.value; }},
    {MY_TEAM_LIVE_COUNT_Below, OWN, [](Ask a) { return Living(a.my.m_bPlayerTeam) <= a.value; }},
    {OTHER_TEAM_LIVE_COUNT_Above, OWN, [](Ask a) { return Living(!a.my.m_bPlayerTeam) >= a.value; }},
    {OTHER_TEAM_LIVE_COUNT_Below, OWN, [](Ask a) { return Living(!a.my.m_bPlayerTeam) <= a.value; }},
    {My_Part_HP_Above, OWN, [](Ask a) { return a.my.GetPartHPPecent() >= ToFloat(a.value); }},
    {My_Part_HP_Zero_After_Turn, OWN,
     [](Ask a) { return HeroOf(a.my).m_ZeroPartHPAfterTurnCount >= a.value; }},
    {My_Passive_Revive_Below, OWN, [](Ask a) { return a.my.m_nPassiveReviveCount < a.value; }},
    {My_Passive_Revive_Above, OWN, [](Ask a) { return a.my.m_nPassiveReviveCount >= a.value; }},
    {My_Common_Count_Above, OWN,
     [](Ask a) { return HeroOf(a.my).m_sCnd_add_common_count.getCommonCount() >= a.value; }},
    {Used_Skill_Type, OWN, [](Ask a) { return HasUsedSkillOfType(a.my, a.value); }},

    // The other one.
    {Target_HP_Above, OTHER, [](Ask a) { return a.other->GetHPPecent() >= ToFloat(a.value); }},
    {Target_HP_Below, OTHER, [](Ask a) { return a.other->GetHPPecent() <= ToFloat(a.value); }},
    {Target_Buff_Count_Above, OTHER, [](Ask a) { return Buffs(*a.other) >= a.value; }},
    {Target_Buff_Count_Below, OTHER, [](Ask a) { return Buffs(*a.other) <= a.value; }},
    {Target_DeBuff_Count_Above, OTHER, [](Ask a) { return Debuffs(*a.other) >= a.value; }},
    {Target_DeBuff_Count_Below, OTHER, [](Ask a) { return Debuffs(*a.other) <= a.value; }},
    {Target_Specific_Buff, OTHER, [](Ask a) { return EffectsOf(*a.other).FindBuff(a.value); }},
    {Flyer_killer, OTHER, [](Ask a) { return HeroOf(*a.other).GetFly() == 1; }},
    {Infantry_killer, OTHER, [](Ask a) { return HeroOf(*a.other).GetFly() == 0; }},
    {class_killer, OTHER, [](Ask a) { return static_cast<int>(HeroOf(*a.other).GetHeroClass()) == a.value; }},
    {Target_Boss, OTHER, [](Ask a) { return IsAnyBoss(*a.other); }},
    {Compare_CurHP_Pecent_High, OTHER, [](Ask a) { return a.my.GetHPPecent() >= a.other->GetHPPecent(); }},
    {Compare_CurHP_Pecent_Low, OTHER, [](Ask a) { return a.my.GetHPPecent() < a.other->GetHPPecent(); }},
    {Compare_Atk_High, OTHER, [](Ask a) { return AttackOf(a.my) >= AttackOf(*a.other); }},
    {Compare_Atk_Low, OTHER, [](Ask a) { return AttackOf(a.my) < AttackOf(*a.other); }},
    {Compare_Def_High, OTHER, [](Ask a) { return DefenceOf(a.my) >= DefenceOf(*a.other); }},
    {Compare_Def_Low, OTHER, [](Ask a) { return DefenceOf(a.my) < DefenceOf(*a.other); }},
    {Compare_Spd_High, OTHER, [](Ask a) { return SpeedOf(a.my) >= SpeedOf(*a.other); }},
    {Compare_Spd_Low, OTHER, [](Ask a) { return SpeedOf(a.my) < SpeedOf(*a.other); }},
    {Compare_Resistance_High, OTHER, [](Ask a) { return ResistanceOf(a.my) >= ResistanceOf(*a.other); }},
    {Compare_Resistance_Low, OTHER, [](Ask a) { return ResistanceOf(a.my) < ResistanceOf(*a.other); }},
    {Compare_Move_Excess, OTHER, [](Ask a) { return MoveOf(a.my) > MoveOf(*a.other); }},
    {Compare_Move_Below, OTHER, [](Ask a) { return MoveOf(a.my) < MoveOf(*a.other); }},

    // The blow.
    {Critical_HIT, BLOW | SIDE_EFFECT,
     [](Ask a) { return a.blow->eAttackStateType == AttackStateType::Critical; }},
    {Target_No_Dead, BLOW | SIDE_EFFECT, [](Ask a) { return !a.blow->bDead; }},
    {Target_Dead, BLOW | SIDE_EFFECT, [](Ask a) { return a.blow->bDead; }},
    {Dead_Target, BLOW | SIDE_EFFECT, [](Ask a) { return a.blow->bDead; }},
    {Target_Sleep_state, BLOW | SIDE_EFFECT, [](Ask a) { return a.other && a.blow->bTargetSleepState; }},
    {Revenge_Attack, BLOW | SIDE_EFFECT, [](Ask a) { return a.other && a.blow->bRevengeAttack; }},
    {Equal_Element, BLOW,
     [](Ask a) { return a.other && static_cast<int>(HeroOf(*a.other).GetHeroElement()) == a.value; }},

    // What a skill's side effects have found, or done.
    {Sueccss_Buff_Slot, SIDE_EFFECT, [](Ask a) { return HasWorked(a); }},
    {Fail_Buff_Slot, SIDE_EFFECT, [](Ask a) { return !HasWorked(a); }},
    {Target_Agility_Gauge, SIDE_EFFECT, [](Ask a) { return GaugeIsAsAsked(a); }},
    {Dispel_Buff_Count, SIDE_EFFECT, [](Ask a) { return EnoughWereDispelled(a); }},
    {Before_Attack_Target_Buff_Count_Above, SIDE_EFFECT,
     [](Ask a) { return a.blow->nBeforeAttackBuffCount >= a.value; }},
    {Before_Attack_Target_Buff_Count_Below, SIDE_EFFECT,
     [](Ask a) { return a.blow->nBeforeAttackBuffCount <= a.value; }},
    {Before_Attack_Target_DeBuff_Count_Above, SIDE_EFFECT,
     [](Ask a) { return a.blow->nBeforeAttackDeBuffCount >= a.value; }},
    {Before_Attack_Target_DeBuff_Count_Below, SIDE_EFFECT,
     [](Ask a) { return a.blow->nBeforeAttackDeBuffCount <= a.value; }},
};
// clang-format on

bool IsSo(Ask question, int more = 0) {
    // The opponent is found out from the question, while blow and side effects have to be
    // announced by the caller, who must have set the matching pointers. A passive checked with a
    // blow and an opponent knows 1 + 2 + 4 = 7, which shares no bit with a SIDE_EFFECT row of 8,
    // so that row does not hold.
    int known = OWN | (question.other ? OTHER : 0) | more;
    auto found = std::ranges::find(CONDITIONS, question.type, &Condition::type);
    // The order matters: the end of the table must not be read, and the function must not run
    // before its knowledge is confirmed.
    return found != std::end(CONDITIONS) && (found->askedIn & known) && found->holds(question);
}

// IsSo plus the report, so a condition is reported only when it was met.
bool Holds(Ask question, int more = 0) {
    if (!IsSo(question, more)) return false;
    Fired::Condition(question.type);
    return true;
}

// Reports the passive as well, under the hero that owns the question, not under the opponent.
bool Counts(const Passive& passive, Ask question, int more = 0) {
    if (!Holds(question, more)) return false;
    Fired::Passive(HeroOf(question.my), passive);
    return true;
}

// The giver is needed by the condition that asks whether the unit a team passive came from still
// lives.
Question About(const Passive& passive, const PlayerBase& my, const PlayerBase* other) {
    return {.type = passive.m_eConditionType,
            .value = passive.m_nConditionValue1,
            .value2 = passive.m_nConditionValue2,
            .my = my,
            .other = other,
            .giver = passive.m_sParentPlayer};
}

// Leaves the giver empty, because a side effect carries none.
Question About(const stCheckSystemEffect& effect, const PlayerBase& my, const PlayerBase* other) {
    return {effect.sub_act_condition_id, effect.sub_act_param1, effect.sub_act_param2, my, other};
}

}  // namespace

bool CheckConditionEffectByAttacker(const Passive& passive, const PlayerBase& my, bool bTurnEnd) {
    // Without an opponent, conditions about the other one do not hold here, however the unit
    // itself stands.
    Question question = About(passive, my, nullptr);
    // The condition about buffs that run out at the turn's end holds only with this set.
    question.turnEnds = bTurnEnd;
    return Counts(passive, question);
}

bool CheckConditionEffectByTarget(const Passive& passive, const PlayerBase& my, const PlayerBase* other) {
    return Counts(passive, About(passive, my, other));
}

bool CheckConditionEffect(const Passive& passive, const PlayerBase& my, const PlayerBase* other,
                          const InGameAttackTargetState& sTargetState) {
    // The chance passes when it is at least the seed: 30 passes with a seed of 30 and fails with
    // 31. A passive without a condition skips the chance. The seed comes from the opponent, or
    // from the unit itself when there is none.
    if (passive.m_eConditionType != None &&
        passive.m_nStatUpProbability < GetRandomSeed(other ? *other : my, _tagRT::Skill_sub_act1))
        return false;
    Question question = About(passive, my, other);
    question.blow = &sTargetState;
    return Counts(passive, question, BLOW);
}

bool CheckRunBuff(int nEffectIndex, const stCheckSystemEffect& effect, const PlayerBase& sAttacker,
                  const PlayerBase& sTarget, const InGameAttackTargetState& sTargetState,
                  const Successes& bAddBuffSuccess) {
    // A glancing blow stops side effects, except those whose condition is about the target's death
    // or survival. This comes before the next line, so even an effect without a condition is
    // stopped.
    if (sTargetState.eAttackStateType == AttackStateType::Glancing && !PassCheckBuff(effect)) return false;
    // Without a condition the effect works at once: its chance is not looked at and no condition
    // is reported.
    if (effect.sub_act_condition_id == None) return true;
    // The index shifts the tag, so each place in the skill has its own seed for the same target.
    if (effect.sub_act_prob < GetRandomSeed(sTarget, _tagRT::Skill_sub_act1 + nEffectIndex)) return false;
    Question question = About(effect, sAttacker, &sTarget);
    question.blow = &sTargetState;
    question.successes = &bAddBuffSuccess;
    // Knows the unit, the opponent and the side effects, but does not announce BLOW.
    // Equal_Element, which is asked only there, therefore does not hold for a side effect.
    return Holds(question, SIDE_EFFECT);
}

bool CheckTurnAddBuff(int nEffectIndex, const stCheckSystemEffect& effect, const PlayerBase& my,
                      bool bTurnEnd) {
    // Only three tags are used here, so place 4 shares the seed of place 1. Unlike in
    // CheckRunBuff, an effect without a condition has to pass its chance too.
    if (effect.sub_act_prob < GetRandomSeed(my, _tagRT::Skill_sub_act1 + nEffectIndex % 3)) return false;
    // No opponent and no blow are given, so only conditions about the unit itself can hold.
    Question question = About(effect, my, nullptr);
    question.turnEnds = bTurnEnd;
    return Holds(question);
}

bool PassCheckBuff(const stCheckSystemEffect& effect) {
    auto type = effect.sub_act_condition_id;
    return type == Target_No_Dead || type == Target_Dead || type == Dead_Target;
}

bool CheckSkillTargetMark(const PlayerBase& sAttacker, const PlayerBase& sTarget) {
    auto skill = sAttacker.SelectedSkill();
    // Raid bosses and their parts get no mark, and neither does anyone while no skill is selected.
    if (!skill || HeroOf(sTarget).m_bossRaid || HeroOf(sTarget).m_bossRaidDummy) return false;
    auto marks = [&](auto& effect) {
        // Asks without a chance and without a report, as nothing has happened yet. Conditions
        // about a blow do not hold here, so effects that depend on one add no mark.
        return effect->sub_act_target_mark > 0 && IsSo(About(*effect, sAttacker, &sTarget));
    };
    return std::ranges::any_of(skill->listPreAct, marks) ||
           std::ranges::any_of(skill->listSystemEffect, marks);
}

// Follows the table, so a new row appears here by itself.
std::vector<SystemEffectConditionType> All() {
    std::vector<SystemEffectConditionType> types;
    for (auto& condition : CONDITIONS) types.push_back(condition.type);
    return types;
}

}  // namespace Conditions
