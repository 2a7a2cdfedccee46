/*
 * Sets up a small duel for the battle rule tests and supplies the steps that they share. The
 * constructor fixes the rolls and damage constants, and First and Fighter place units with the
 * same plain numbers. Tests then change a hero, a skill or a roll, call Strike, and read the
 * result from Health, EffectsOn and the texts in said. Rolls and constants are written into shared
 * tables, so they hold for the units of both sides.
 */
#include "tests/battle/rules/RulesTest.h"

#include "battle/field/HudCues.h"
#include "data/main/DataMain_RT.h"

// Members are initialised in the order of their declaration: First lays the ground for me, and
// only then is foe placed on it.
RulesTest::RulesTest() : me(First()), foe(Fighter(false, 4, 2)) {
    SetRoll(50);
    for (auto* key : {"c_dmg_factor_min", "c_dmg_factor_max"}) Tune(key, 1);
    // Against a defence of 1000 these constants halve a blow: an attack of 200 at a multiplier of
    // 100 does 100 damage.
    for (auto* key : {"c_dmg_reduction_factor_a", "c_dmg_reduction_factor_b"}) Tune(key, 1000);
    Tune("c_dmg_reduction_factor_c", 1);
    g_Hud->drawIngameText.Add(
        [this](float, glm::vec3, std::string text, TextType, std::string) { said.push_back(text); });
}

PlayerBase& RulesTest::First() {
    LayOpenGround();
    return Fighter(true, 3, 2);
}

// Basic, initial and current values are set alike, so a unit starts at full health and any later
// difference comes from the test itself.
PlayerBase& RulesTest::Fighter(bool isPlayers, int column, int row) {
    PlayerBase& unit = Add(isPlayers, column, row);
    InstantHero& hero = Hero(unit);
    unit.m_nIncludeEffectInitMaxHP = hero.m_nBasicHP = hero.m_nInitHP = hero.m_nCurHP = 1000;
    hero.m_nBasicAtk = hero.m_nAtk = 200;
    hero.m_nBasicDef = hero.m_nDef = 1000;
    hero.m_nBasicTurnSpeed = hero.m_nTurnSpeed = 100;
    hero.m_nCriticalDamage = 150;
    unit.m_nHSN = unit.m_nInitSlot + 1;
    SkillOf(unit).eMainSkillDamageValueType = DataHero_SkillBase::SkillDamageValueType::ATTACKER_ATK;
    SkillOf(unit).excelData.main_act_stat1_dmg_mul = 100;
    return unit;
}

// Acts are appended, so the order of the calls is the order of the slots. The reference lets a
// test add a condition or another chance afterwards.
stCheckSystemEffect& RulesTest::AddAct(const PlayerBase& unit, const std::string& key, Target target,
                                       int first, int turns, int second) {
    stCheckSystemEffect& act = *SkillOf(unit).listSystemEffect.emplace_back(New<stCheckSystemEffect>());
    act.sub_act_prob = 100;
    act.sub_act_duration = turns;
    act.sSystemEffect->SystemEffectID = key;
    act.sSystemEffect->eSystemEffectTarget = target;
    act.sSystemEffect->SystemEffectValue1 = first;
    act.sSystemEffect->SystemEffectValue2 = second;
    return act;
}

// The effect goes straight into the hero's effects, without a blow. If it is refused the test
// fails here, naming the key.
void RulesTest::Give(const PlayerBase& unit, std::string_view key, float first, int turns, float second,
                     float third) {
    EXPECT_TRUE(Hero(unit).m_SystemEffects.AddBuff(Hero(unit), key, first, second, third, turns)) << key;
}

RulesTest::Passive RulesTest::Casts(std::string_view key, Target target, int first, int turns) {
    // The passive refers to its effect by table index, not by key; the second parameter carries
    // the strength.
    return {.m_eConditionType = Condition::Pass,
            .m_nStatUpParam = DataMain_SystemEffect::Instance()->GetResourceIndex(key),
            .m_nStatUpParam2 = first,
            .m_nStatUpDuration = turns,
            .m_eBuffTarget = target};
}

std::string RulesTest::EffectsOn(const PlayerBase& unit) {
    std::string text;
    for (auto& effect : Hero(unit).m_SystemEffects.GetSystemEffectList())
        text += (text.empty() ? "" : " ") + effect.m_sEffectID + ":" + std::to_string(effect.m_nRemainTurn);
    return text;
}

void RulesTest::SetRoll(int value, std::string_view column) {
    static const std::vector<std::string_view> ALL = {"Judge_Critical",
                                                      "Judge_Glancing",
                                                      "Judge_Smashing",
                                                      "Random_Damage",
                                                      "Judge_Skill_sub_act1",
                                                      "Judge_Skill_sub_act2",
                                                      "Judge_Skill_sub_act3",
                                                      "Judge_AI",
                                                      "Extra_1",
                                                      "Skill_resistance_1",
                                                      "Skill_resistance_2",
                                                      "Skill_resistance_3"};
    // The value goes into every row, so it does not matter which row a unit draws from. A later
    // call for one column leaves the others as they were.
    for (auto& row : DataMain_RT::Instance()->GetResEnumerator())
        for (auto name : column.empty() ? ALL : std::vector{column})
            *FieldOf<int>(const_cast<DataMain_RT::Row&>(row.excelData), name) = value;
}

Attack::Outcome RulesTest::Strike(PlayerBase& attacker, const Units& targets) {
    // The rules read attacker, defender and targets from shared state, so all of it must be in
    // place before the last call. An empty target list throws at at(0).
    units->m_sCurrentPlayer = units->m_sAttackPlayer = &attacker;
    units->m_sDefenderPlayer = targets.at(0);
    attacker.m_bUsedSkill = true;
    MapManager::GetInstance()->m_lAttackTargetUnits = targets;
    return Attack::SkillDamageAndBuffAnimation();
}
