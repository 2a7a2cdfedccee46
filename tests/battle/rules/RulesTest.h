#pragma once
#include "battle/field/Rolls.h"
#include "battle/rules/attack/Attack.h"
#include "tests/battle/field/FieldTest.h"
#include "util/hero/InstantHero.h"

/// Two fighters side by side, with round numbers: a plain blow does 100 of 1000 health. Every roll is 50.
class RulesTest : public FieldTest {
protected:
    using Condition = SystemEffectConditionType;
    using Target = SystemEffectTargetType;
    using Passive = StructSystemEffect::CSystemEffectConditionPassive;

    RulesTest();

    PlayerBase& Fighter(bool isPlayers, int column, int row);
    static InstantHero& Hero(const PlayerBase& unit) { return *unit.m_sInstantHero; }
    static int Health(const PlayerBase& unit) { return Hero(unit).m_nCurHP; }
    /// Its selected skill, to be changed.
    static Skill& SkillOf(const PlayerBase& unit) { return const_cast<Skill&>(*unit.SelectedSkill()); }
    /// One more side effect of that skill, which always works.
    static stCheckSystemEffect& AddAct(const PlayerBase& unit, const std::string& key, Target target,
                                       int first, int turns = 0, int second = 0);
    static void Give(const PlayerBase& unit, std::string_view key, float first, int turns = 0,
                     float second = 0, float third = 0);
    /// A passive that casts this effect.
    static Passive Casts(std::string_view key, Target target, int first, int turns = 0);
    static std::string EffectsOn(const PlayerBase& unit);  // "State_stun:1 H_atk_up_mul:2"

    static void SetRoll(int value, std::string_view column = {});  // for all units; without a column, all

    /// It is the attacker's turn, and his blow lands on these; the first is the main target.
    Attack::Outcome Strike(PlayerBase& attacker, const Units& targets);
    Attack::Outcome Strike() { return Strike(me, {&foe}); }

    PlayerBase& me;
    PlayerBase& foe;
    std::vector<std::string> said;  // the floating texts

private:
    PlayerBase& First();
};
