/*
 * Tests what a skill does besides its damage: whether an effect lands, whom it reaches, which
 * conditions hold, and how effects move between units or fire at the end of a turn. Most tests
 * attach acts to a skill with AddAct, let Strike run the whole blow, and compare the lists of
 * effects on both sides. Others ask the condition, target and buff functions directly. Tables of
 * cases put copies of the heroes back before each row, so that one row does not feed the next.
 */
#include "battle/rules/effects/BuffTargets.h"
#include "battle/rules/effects/Conditions.h"
#include "battle/rules/effects/EventSkills.h"
#include "battle/rules/effects/UnitBuffs.h"
#include "tests/battle/rules/RulesTest.h"

namespace {

using RulesOfEffects = RulesTest;

// A glancing blow does 70 instead of 100 and brings no side effect. A resistance of 50 stops the
// stun at a roll of 50, while one point of accuracy lowers it to 49 and lets the stun through. The
// last case shows that even an accuracy of 999 leaves a chance to resist, which a roll of 15 still
// meets. A reflected stun lasts one turn longer on the caster, but a boss does not get his own
// stun back.
TEST_F(RulesOfEffects, WhatKeepsAStunOff) {
    struct Case {
        std::function<void()> change;
        const char *text, *onHim, *onMe;
    } cases[] = {
        {[] {}, "Stunned", "State_stun:1", ""},
        {[&] { Hero(me).m_nGlancingRate = 100; }, "70", "", ""},
        {[&] { Hero(foe).m_nResistance = 50; }, "Resisted", "", ""},
        {[&] { Hero(foe).m_nResistance = 50, Hero(me).m_nAccuracy = 1; }, "Stunned", "State_stun:1", ""},
        {[&] { Give(foe, "State_debuff_immune", 1); }, "Immune", "", ""},
        {[&] { Give(foe, "Immune_debuff", 301, 0, 1); }, "Immune", "", ""},
        {[&] { Give(foe, "State_cc_immune", 1); }, "No effect", "", ""},
        {[&] { foe.m_bBoss = true; }, "No effect", "", ""},
        {[&] { foe.m_bTowerHero = true; }, "No effect", "", ""},
        {[&] { Give(foe, "State_debuff_reflect", 50); }, "Thrown back", "", "State_stun:2"},
        {[&] { Give(foe, "State_debuff_reflect", 50), Give(me, "State_all_immune", 1); }, "Thrown back", "",
         ""},
        {[&] { Give(foe, "State_debuff_reflect", 50), me.m_bBoss = true; }, "Stunned", "State_stun:1", ""},
        {[&] { Hero(me).m_nAccuracy = 999, SetRoll(15, "Skill_resistance_1"); }, "Resisted", "", ""},
    };
    AddAct(me, "State_stun", Target::Target, 1, 1);
    // Effects given for 0 turns do not appear in EffectsOn, which is why a foe with an immunity is
    // still expected to show an empty list.
    const InstantHero mine = Hero(me), his = Hero(foe);
    // The rolls are not put back between cases, so the one that changes a roll has to stay last.
    for (auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        Hero(me) = mine;
        Hero(foe) = his;
        // These flags belong to the unit, not to the hero, so restoring the heroes does not reset
        // them.
        me.m_bBoss = foe.m_bBoss = foe.m_bTowerHero = false;
        c.change();
        Strike();
        // Only the last text counts. When no side effect is tried, that is the damage number
        // itself.
        EXPECT_EQ(said.back(), c.text);
        EXPECT_EQ(EffectsOn(foe), c.onHim);
        EXPECT_EQ(EffectsOn(me), c.onMe);
    }
}

TEST_F(RulesOfEffects, EachSideEffectHasItsOwnRollAndMayDependOnThoseBefore) {
    auto add = [&](const char* key, Condition condition, int value, int value2 = 0) {
        // The comparison gives 1 for the dispel and 0 for the rest, so the dispel takes off a
        // single buff.
        auto& act = AddAct(me, key, Target::Target, 1, 1, key == std::string("Instant_dispel_buff"));
        act.sub_act_condition_id = condition;
        act.sub_act_param1 = value;
        act.sub_act_param2 = value2;
        act.sub_act_prob = 50;
    };
    add("Instant_dispel_buff", Condition::Pass, 0);
    add("State_stun", Condition::Pass, 0);
    add("State_no_heal", Condition::Fail_Buff_Slot, 2);
    add("State_sleep", Condition::Sueccss_Buff_Slot, 2);
    add("State_no_skilluse", Condition::Dispel_Buff_Count, 0, 1);
    // Against a chance of 50, a roll of 50 works and 51 fails, so only the stun in slot 2 fails by
    // its roll. Slots count from 1: the third act waits for that failure and lands, the fourth
    // needs its success and does not. The last holds because the first act dispelled one buff, the
    // attack bonus given below.
    SetRoll(51, "Judge_Skill_sub_act2");
    Give(foe, "H_atk_up_mul", 1, 1);
    Strike();
    EXPECT_EQ(EffectsOn(foe), "State_no_heal:1 State_no_skilluse:1");
}

TEST_F(RulesOfEffects, ConditionsAtTheirEdges) {
    using enum SystemEffectConditionType;
    // These numbers put each condition at its edge: two turns taken, the foe at exactly 50 per
    // cent health with one debuff and no buff, and two living foes, since the dead one must not
    // count. Above and Below for health and counts both include the value itself, while
    // My_Action_Turn_Before does not.
    me.m_nRunActionTurnCount = 2;
    Hero(me).m_nMoveRange = 3;
    Hero(foe).m_nCurHP = 500;
    Hero(foe).m_nFly = 1;
    Give(foe, "State_stun", 1, 1);
    Fighter(false, 6, 2);
    Fighter(false, 7, 2).bDead = true;
    struct Case {
        Condition type;
        int holds, fails;
    } cases[] = {{My_Action_Turn_After, 2, 3},        {My_Action_Turn_Before, 3, 2},
                 {My_Action_Turn_Current, 3, 0},      {My_Action_Turn_Current_First, 2, 0},
                 {Target_HP_Above, 50, 51},           {Target_HP_Below, 50, 49},
                 {Target_DeBuff_Count_Above, 1, 2},   {Target_Buff_Count_Below, 0, -1},
                 {Target_Specific_Buff, 301, 302},    {My_CurHp_Pecent_Below, 100, 99},
                 {OTHER_TEAM_LIVE_COUNT_Above, 2, 3}, {MY_TEAM_LIVE_COUNT_Below, 1, 0}};
    auto holds = [&](Condition type, int value = 0) {
        return Conditions::CheckConditionEffectByTarget(
            {.m_eConditionType = type, .m_nConditionValue1 = value}, me, &foe);
    };
    for (auto& c : cases)
        EXPECT_TRUE(holds(c.type, c.holds) && !holds(c.type, c.fails)) << static_cast<int>(c.type);
    // Both have 200 attack, so a tie counts as high and not as low.
    for (auto [yes, no] : {std::pair{Compare_CurHP_Pecent_High, Compare_CurHP_Pecent_Low},
                           {Compare_Atk_High, Compare_Atk_Low},
                           {Compare_Move_Excess, Compare_Move_Below},
                           {Flyer_killer, Infantry_killer}})
        EXPECT_TRUE(holds(yes) && !holds(no)) << static_cast<int>(yes);

    // What a check cannot know does not hold, whatever the table asks.
    for (auto type : {Critical_HIT, Target_No_Dead, Fail_Buff_Slot, static_cast<Condition>(777)})
        EXPECT_FALSE(holds(type)) << static_cast<int>(type);
    // The answers do not matter here: every condition must cope with having no target and no list
    // of targets.
    for (auto type : Conditions::All())
        Conditions::CheckConditionEffect({.m_eConditionType = type}, me, nullptr, {});
}

TEST_F(RulesOfEffects, ATargetIsMarkedWhenTheSkillWouldDoMoreToIt) {
    auto& act = AddAct(me, "State_stun", Target::Target, 1, 1);
    act.sub_act_condition_id = Condition::Target_HP_Below;
    act.sub_act_param1 = 50;
    // With a chance of 0 the stun would not land, yet the mark appears: it asks for the condition
    // and not for the roll. The edge is again inclusive, as 500 of 1000 is 50 per cent.
    act.sub_act_prob = 0;
    act.sub_act_target_mark = 1;
    EXPECT_FALSE(Conditions::CheckSkillTargetMark(me, foe));
    Hero(foe).m_nCurHP = 500;
    EXPECT_TRUE(Conditions::CheckSkillTargetMark(me, foe));
}

TEST_F(RulesOfEffects, WhomAnEffectReaches) {
    using enum SystemEffectTargetType;
    // In the list: me 0, foe 1, a hurt friend 2, a tower of ours 3, a dead friend 4, two more foes 5 and 6.
    Hero(Fighter(true, 0, 0)).m_nCurHP = 500;
    PlayerBase& tower = Fighter(true, 0, 1);
    tower.m_bTowerHero = true;
    Hero(tower).m_nCurHP = 100;
    Fighter(true, 0, 2).bDead = true;
    Hero(Fighter(false, 8, 0)).m_nAtk = 300;
    Fighter(false, 8, 1).m_bBoss = true;
    // Each digit is a place in the list, in the order chosen. Picking the same target twice
    // reaches it twice, and asking for more than there are is no error. When health decides,
    // skills may pick the tower, while passives pass it over. Equal attack goes to the earlier
    // unit, so 1 comes before 6.
    struct Case {
        SystemEffectTargetType type;
        int picks;
        const char *bySkill, *byPassive;
    } cases[] = {{Target, 2, "11", ""},
                 {Diff_Attacker, 1, "0", ""},
                 {AttackerTeam, 0, "023", "023"},
                 {AttackerTeam_OutAttacker, 1, "23", "23"},
                 {AttackerTeam_Random, 3, "200", "200"},  // 7 of two; then the one left; then himself
                 {AttackerTeam_ZeroTurn_Random, 1, "", ""},
                 {AttackerTeam_Low_HP, 2, "32", "20"},
                 {AttackerTeam_HIGH_HP, 2, "02", "00"},
                 {AttackerTeam_HIGH_HP_OutAttacker, 5, "2", "2"},
                 {AttackerTeam_LOW_HP_OutAttacker, 1, "2", "2"},
                 {OtherTeam_Random, 1, "6", "6"},  // by the caster's own roll
                 {OtherTeam_HIGH_ATT, 2, "51", "51"},
                 {OtherTeam_LOW_HP, 0, "", ""},
                 {ALL_BOSS, 1, "6", "6"},
                 {ALL_HERO, 1, "012356", "012356"},
                 {CommonAttackerTeam, 1, "", ""}};
    // The 7 is the roll handed in, and the remainder picks: 7 of two candidates is place 1. For a
    // random foe the caster's own roll of 50 is used instead: 50 of three is place 2, which is
    // unit 6, where 7 would have picked unit 5.
    auto chosen = [&](const Case& c, PlayerBase* struck) {
        stSystemEffect effect;
        effect.eSystemEffectTarget = c.type;
        effect.SystemEffectTargetNumber = c.picks;
        std::string places;
        for (auto& unit : BuffTargets::Choose(effect, me, struck, 7))
            places += std::to_string(std::ranges::find(units->m_lPlayers, unit) - units->m_lPlayers.begin());
        return places;
    };
    for (auto& c : cases) {
        EXPECT_EQ(chosen(c, &foe), c.bySkill) << static_cast<int>(c.type);
        EXPECT_EQ(chosen(c, nullptr), c.byPassive) << static_cast<int>(c.type);
    }
    // This target reaches nobody, even when a struck unit is given.
    EXPECT_EQ(chosen({Pass_Attacker, 1}, &me), "");
}

TEST_F(RulesOfEffects, EffectsChangeHands) {
    // Moving a buff adds a turn: the copied attack bonus goes from 2 to 3, and stealing adds its
    // second value as well, making 4. The shared damage can be stolen from its owner but does not
    // arrive at the thief, and a copy skips it. A provoke is not handed on with the other debuffs.
    // Shortening by one turn ends the speed bonus, which had only one left.
    struct Case {
        const char* key;
        int first, second;
        const char *onMe, *onHim;
    } cases[] = {
        {"Instant_steal_buff", 2, 1, "State_provoke:2 State_no_heal:2 H_atk_up_mul:4", "H_spd_up_mul:1"},
        {"Instant_copy_buff", 1, 99, "State_provoke:2 State_no_heal:2 H_atk_up_mul:3",
         "State_dmg_share:2 H_atk_up_mul:2 H_spd_up_mul:1"},
        {"Instant_give_debuff", 9, 0, "State_provoke:2",
         "State_dmg_share:2 H_atk_up_mul:2 H_spd_up_mul:1 State_no_heal:2"},
        {"Instant_buff_cool_decrease", 1, 1, "State_provoke:2 State_no_heal:2",
         "State_dmg_share:1 H_atk_up_mul:1"},
        {"Instant_dispel_target", 110, 0, "State_provoke:2 State_no_heal:2",
         "State_dmg_share:2 H_spd_up_mul:1"},
    };
    SkillOf(me).eSkillType = SkillType::Debuff;
    Give(me, "State_provoke", 0, 2);
    Give(me, "State_no_heal", 1, 2);
    // The first value names the partner by slot, so a third fighter has to exist.
    Give(foe, "State_dmg_share", static_cast<float>(Fighter(false, 6, 2).m_nInitSlot), 2, 50, 50);
    Give(foe, "H_atk_up_mul", 10, 2);
    Give(foe, "H_spd_up_mul", 10, 1);
    const InstantHero mine = Hero(me), his = Hero(foe);
    for (auto& c : cases) {
        Hero(me) = mine;
        Hero(foe) = his;
        // Without this the acts of earlier cases would run again in front of the new one.
        SkillOf(me).listSystemEffect.clear();
        AddAct(me, c.key, Target::Target, c.first, 0, c.second);
        Strike();
        EXPECT_EQ(EffectsOn(me), c.onMe) << c.key;
        EXPECT_EQ(EffectsOn(foe), c.onHim) << c.key;
    }

    // A foe who reflects cannot be given a debuff, and stealing from oneself yields nothing.
    // Sharing, unlike stealing, hands over the shared damage too, keeps the turns as they are and
    // leaves the giver with nothing.
    Give(foe, "State_debuff_reflect", 1);
    EXPECT_FALSE(UnitBuffs::GiveDebuff(me, foe, 1, 0));
    EXPECT_EQ(UnitBuffs::AddStealBuff(foe, foe, 9, 0), 0);
    UnitBuffs::ShareBuff(foe, 1, 0, Target::AttackerTeam);
    EXPECT_EQ(EffectsOn(foe), "");
    EXPECT_EQ(EffectsOn(*units->m_lPlayers.back()), "State_dmg_share:2 H_spd_up_mul:1");
}

TEST_F(RulesOfEffects, AProvokeNamesItsCasterAndEndsWhenHeHasLeft) {
    PlayerBase& provoker = Fighter(true, 5, 2);
    auto& act = AddAct(provoker, "State_provoke", Target::Target, 0, 3);
    Strike(provoker, {&foe});
    // The caster's slot is filled in at the moment of casting, for the foe alone; the row keeps
    // its 0 for the next caster.
    EXPECT_EQ(Hero(foe).m_nState_provoke, provoker.m_nInitSlot);
    EXPECT_EQ(act.sSystemEffect->SystemEffectValue1, 0) << "the table's row is shared";
    EXPECT_TRUE(UnitBuffs::UpdateProvokeBuff(foe, true));
    // The provoker was added last, so this removes him. The next update finds nobody in his slot,
    // ends the provoke and returns false.
    units->m_lPlayers.pop_back();
    EXPECT_FALSE(UnitBuffs::UpdateProvokeBuff(foe, true));
    EXPECT_EQ(EffectsOn(foe), "");
}

TEST_F(RulesOfEffects, AGiftOfGaugeChargesTheFoesWhoWatchForIt) {
    auto& count = Hero(foe).m_sCnd_add_common_count;
    Hero(foe).m_SystemEffects.Offer(Hero(foe), "Cnd_add_common_count",
                                    {.m_nStatUpParam = 2, .m_nStatUpParam2 = 3});
    // A reference into the act itself, so the assignment below changes what the next blow gives.
    int& gauge = AddAct(me, "Instant_spd_gauge_up", Target::Attacker, 400).sSystemEffect->SystemEffectValue1;
    Strike();
    EXPECT_EQ(count.getCommonCount(), 0) << "a whole turn does not count";
    gauge = 10;
    // Each gift counts once, up to the limit of 2 offered above, so the third changes nothing.
    for (int expected : {1, 2, 2}) {
        Strike();
        EXPECT_EQ(count.getCommonCount(), expected);
    }
    Give(foe, "H_common_count_dmg_increase_mul", 25);
    int before = Health(foe);
    Strike();
    // Two counts at 25 per cent each raise the plain 100 by half.
    EXPECT_EQ(before - Health(foe), 150);
}

TEST_F(RulesOfEffects, ATurnsEndRenewsAShieldAndPutsIdleHeroesOnGuard) {
    Hero(me).m_lCnd_turn_end_evt_cast = {Casts("State_hp_shield", Target::Attacker, 10, 2)};
    Give(me, "State_hp_shield", 50, 1);
    EXPECT_FLOAT_EQ(EventSkills::TurnEndSkill(me), 0.8f);
    // The passive renews the shield in place, so there is one entry with more turns and not two.
    // The guard is added because no skill was used; the enemy gets none from the same call.
    EXPECT_EQ(EffectsOn(me), "State_hp_shield:3 State_guard:2");
    EventSkills::TurnEndSkill(foe);
    EXPECT_EQ(EffectsOn(foe), "");

    Hero(me).m_SystemEffects.DispelBuff(Hero(me), StructSystemEffect::BuffType::ALL, 99);
    Give(me, "State_sleep", 1, 1);
    // A sleeper neither goes on guard nor casts his turn's end passive, though it is still in his
    // list: only the sleep remains.
    EventSkills::TurnEndSkill(me);
    EXPECT_EQ(EffectsOn(me), "State_sleep:1");
}

}  // namespace
