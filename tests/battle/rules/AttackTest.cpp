/*
 * Sets two fighters, me and foe, against each other and reads the outcome from health, effects,
 * positions and cooldowns. Tests prepare hero values, skills or passives, then call Strike,
 * Counter or a rules function directly. The numbers rest on one baseline: 1000 health and a plain
 * blow of 100, so 900 means an unmodified hit. Chances are compared with a roll of 50, which a
 * chance of 50 passes and 49 does not.
 */
#include "battle/field/FlowCues.h"
#include "battle/rules/Gauges.h"
#include "battle/rules/attack/Knockback.h"
#include "battle/rules/attack/Pincer.h"
#include "battle/rules/effects/ModeBuffs.h"
#include "state/account/SessionChoices.h"
#include "state/stage/BattleResultData.h"
#include "tests/battle/rules/RulesTest.h"

namespace {

class RulesOfAttack : public RulesTest {
protected:
    // Runs foe's counter on its own, with no blow from me before it, so the list of units to
    // strike back at is filled by hand.
    Attack::Outcome Counter() {
        MapManager::GetInstance()->m_lRevengeAttackTargetUnits = {&me};
        return Attack::RevengeSkillDamageAndBuffAnimation(foe, me);
    }
};

TEST_F(RulesOfAttack, AnOrderIsTakenInReachAndCostsTheTurnOutOfIt) {
    std::vector<bool> begun;
    g_Flow->RunAttackAnimation.Add([&](bool cutScene) { begun.push_back(cutScene); });
    auto order = [&](PlayerBase& target) {
        // A refused order leaves me in PASS, so the highlight state is set again before every
        // order.
        me.SetPlayerAction(ACT::ATTACKHILIGHT);
        return Attack::AttackPlayer(&me, &target);
    };
    EXPECT_FALSE(Attack::AttackPlayer(&me, &foe)) << "it is not his turn";
    for (PlayerBase* wrong : {&Fighter(false, 6, 2), &Fighter(true, 2, 2)}) {
        EXPECT_FALSE(order(*wrong));
        EXPECT_EQ(me.m_sAct, ACT::PASS);
    }
    SkillOf(me).excelData.animaiton_cutscene = "CutScene_PushIn";
    EXPECT_TRUE(order(foe));
    Hero(me).m_nCriticalRate = 50;
    order(foe);
    game->m_eCameraMoving = StageGameCameraMovingType::None;
    order(foe);
    // Three entries show that the refused orders started no animation. The cut scene belongs to
    // the second order alone: the first came before the critical rate was raised, the third after
    // m_eCameraMoving became None.
    EXPECT_EQ(begun, (std::vector{false, true, false}));
}

TEST_F(RulesOfAttack, WhatASkillLendsCountsAgainstOneTargetOnly) {
    PlayerBase& hurt = Fighter(false, 4, 3);
    Hero(hurt).m_nCurHP = 500;
    auto& act = AddAct(me, "Extra_dmg_mul", Target::Attacker, 100);
    act.sub_act_condition_id = Condition::Target_HP_Below;
    act.sub_act_param1 = 50;
    // Exchanging the two lists makes the act run before the blow. At exactly 50 percent health,
    // hurt then loses 200, while foe in the same attack loses the plain 100.
    std::swap(SkillOf(me).listPreAct, SkillOf(me).listSystemEffect);
    Strike(me, {&hurt, &foe});
    EXPECT_EQ(Health(hurt), 300);
    EXPECT_EQ(Health(foe), 900);
    Strike(me, {&hurt});
    EXPECT_EQ(Hero(me).m_nExtra_dmg, 0);
}

TEST_F(RulesOfAttack, WhatTheFirstTargetTriggersDoesNotChangeTheBlowOnTheSecond) {
    PlayerBase& second = Fighter(false, 4, 3);
    AddAct(me, "Extra_dmg_mul", Target::Attacker, 100, 1);
    Strike(me, {&foe, &second});
    EXPECT_EQ(Health(second), 900);
    Tune("c_before_attack_dmg_remember", 0);
    // Without the dispel the bonus from the first attack would already stand before this one, and
    // the 200 that second loses would not show that foe's hit had just triggered it.
    Hero(me).m_SystemEffects.DispelTargetBuff(Hero(me), "Extra_dmg_mul");
    Strike(me, {&foe, &second});
    EXPECT_EQ(Health(second), 700);
}

TEST_F(RulesOfAttack, APassiveThatLessensABlowIsNamedOnceHoweverManyAreStruck) {
    SkillOf(foe).excelData.is_passive = 1;
    SkillOf(foe).excelData.skillname = "Thick hide";
    Hero(foe).m_lCnd_reduce_dmg_mul = {
        {.m_nID = foe.m_nSelectSkillID, .m_eConditionType = Condition::Pass, .m_nStatUpParam = 10}};
    Strike(me, {&foe, &Fighter(false, 4, 3), &Fighter(false, 3, 3)});
    EXPECT_EQ(Health(foe), 910);
    EXPECT_EQ(std::ranges::count(said, "Thick hide"), 1);
}

TEST_F(RulesOfAttack, DrainHealsBeforeThornsHurtAndTheDeadHaveNoThorns) {
    PlayerBase &dying = Fighter(false, 4, 3), &weak = Fighter(true, 0, 0), &strong = Fighter(true, 0, 1);
    Hero(dying).m_nCurHP = Hero(weak).m_nCurHP = 1;
    Hero(strong).m_nCurHP = 900;
    Hero(me).m_nCurHP = 10;
    Give(me, "State_vampire", 25);
    Give(me, "State_vampire_hp_low", 50, 0, 1);
    for (auto* unit : {&foe, &dying}) Give(*unit, "State_dmg_reflect", 50);
    EXPECT_FALSE(Strike(me, {&foe, &dying}).bAttackerDead);
    // Two blows of 100 drain 25 percent, 50 in all, and only foe, who survives, reflects 50. In
    // the other order me would die with 10 health. The second drain gives 50 percent of 200 to
    // weak, the friend with the least health: 1 + 100.
    EXPECT_EQ(Health(me), 10 + 50 - 50);
    EXPECT_EQ(Health(weak), 101);
    EXPECT_EQ(Health(strong), 900);

    Give(foe, "State_revenge", 100);
    Give(me, "State_no_heal", 1);
    Attack::Outcome outcome = Strike();
    EXPECT_TRUE(outcome.bAttackerDead && me.bDead);
    EXPECT_FALSE(outcome.bRevenge);
}

TEST_F(RulesOfAttack, WhoStrikesBack) {
    struct Case {
        const char* what;
        std::function<void()> change;
        bool expected;
    } cases[] = {
        {"his chance is the roll", [] {}, true},
        {"it is below", [&] { Hero(foe).m_nState_revenge = 49; }, false},
        {"stunned", [&] { Hero(foe).m_nState_stun = 1; }, false},
        {"woken by the blow", [&] { Give(foe, "State_sleep", 1, 2); }, true},
        {"an archer next to me", [&] { SkillOf(foe).excelData.distance = 3; }, false},
        {"an archer further off", [&] { SkillOf(foe).excelData.distance = 3, foe.PlaceOn(At(5, 2)); }, true},
        {"out of his reach", [&] { foe.PlaceOn(At(5, 2)); }, false},
        {"I hide among friends", [&] { Fighter(true, 0, 0), Hero(me).m_nState_Hide = 1; }, false},
        {"after a critical blow",
         [&] {
             Hero(foe).m_nState_revenge = 0;
             Hero(foe).m_lCnd_H_revenge = {
                 {.m_eConditionType = Condition::Critical_HIT, .m_nStatUpParam = 1}};
             Hero(me).m_nCriticalRate = 100;
         },
         true},
    };
    // Strikes leave damage and effects behind, so both heroes are restored before each case. Reach
    // and field are reset separately, and change runs last so that nothing overwrites it.
    const InstantHero mine = Hero(me), his = Hero(foe);
    for (auto& c : cases) {
        Hero(me) = mine;
        Hero(foe) = his;
        Hero(foe).m_nState_revenge = 50;
        SkillOf(foe).excelData.distance = 1;
        foe.PlaceOn(At(4, 2));
        c.change();
        EXPECT_EQ(Strike().bRevenge, c.expected) << c.what;
    }
}

TEST_F(RulesOfAttack, ACounterUsesTheFirstSkillAndIsNeverCountered) {
    // The act is hung on foe's first skill before Teach adds another, so H_atk_down_mul on me
    // proves which skill the counter used.
    AddAct(foe, "H_atk_down_mul", Target::Target, 10, 1).sub_act_condition_id = Condition::Revenge_Attack;
    Teach(foe, 1);
    Give(me, "State_revenge", 100);
    Give(foe, "Instant_destruction_self", 1);
    Give(foe, "Instant_stun", 100);
    units->m_sCurrentPlayer = &me;
    Attack::Outcome outcome = Counter();
    EXPECT_FALSE(outcome.bRevenge || outcome.bAttackerDead || foe.bDead);
    EXPECT_EQ(Health(me), 900);
    EXPECT_EQ(EffectsOn(me), "State_stun:2 H_atk_down_mul:2") << "his own turn's end takes one of each";
    Hero(me).m_nCurHP = 1;
    EXPECT_TRUE(Counter().bAttackerDead);
    EXPECT_TRUE(Strike(foe, {&Fighter(true, 5, 2)}).bAttackerDead);
}

TEST_F(RulesOfAttack, FriendsInReachJoinTheBlowOnTheMainTarget) {
    struct Friend {
        int column, row, range;
        bool joins;
    } friends[] = {{5, 2, 1, true}, {6, 2, 1, false}, {7, 2, 3, true}, {2, 2, 3, false}, {4, 1, 1, false}};
    Units expected;
    for (auto& f : friends) {
        PlayerBase& unit = Fighter(true, f.column, f.row);
        SkillOf(unit).excelData.distance = f.range;
        Give(unit, "State_pincer_attack", 25);
        Hero(unit).m_lCnd_pincer_atk_end_evt_cast = {Casts("Instant_spd_gauge_up", Target::Attacker, 10)};
        if (f.joins) expected.push_back(&unit);
    }
    // Puts the friend at 4,1 to sleep; he stands next to foe, so sleep alone keeps him out.
    Give(*units->m_lPlayers.back(), "State_sleep", 1);
    Give(me, "State_pincer_attack", 25);
    EXPECT_EQ(Pincer::GetPincerUnit(me, foe), expected);

    PlayerBase& bystander = Fighter(false, 4, 3);
    Strike(me, {&foe, &bystander});
    // Two helpers add 25 percent each, so 100 becomes 150 for the main target, while the bystander
    // takes 100. A helper's gauge rises by 10 once, although two units were struck.
    EXPECT_EQ(Health(foe), 850);
    EXPECT_EQ(Health(bystander), 900);
    EXPECT_EQ(EffectsOn(foe), "State_dmg_increase:1");
    EXPECT_EQ(expected[1]->m_nTurnValue, 10);
}

TEST_F(RulesOfAttack, APassiveThatGivesForGoodHasSoManyUses) {
    Passive plunder = Casts("H_atk_up_add", Target::Attacker, 5);
    // Allows three uses, counted per target: the first attack strikes two units and adds 5 twice,
    // 200 to 210; the second has one use left and stops at 215. The gauge passive below counts per
    // attack instead, 10 each time.
    plunder.m_nConditionValue2 = 3;
    Hero(me).m_lCnd_atk_end_evt_cast = {plunder};
    Hero(me).m_lCnd_atk_end_evt_cast_team = {Casts("Instant_spd_gauge_up", Target::Attacker, 10)};
    Units both = {&foe, &Fighter(false, 4, 3)};
    for (int attack : {210, 215}) {
        Strike(me, both);
        EXPECT_EQ(Hero(me).m_nAtk, attack);
    }
    EXPECT_EQ(me.m_nTurnValue, 20);
}

TEST_F(RulesOfAttack, PushesAndPulls) {
    using enum DataHero_SkillBase::SkillPosType;
    struct Case {
        DataHero_SkillBase::SkillPosType type;
        int range;
        const char *free, *held;  // where we stand afterwards; and when he cannot be moved
    } cases[] = {{Knockback, 2, "3,2 6,2", "3,2 4,2"}, {Push, 1, "4,2 5,2", "3,2 4,2"},
                 {Push, 2, "5,2 6,2", "3,2 4,2"},      {Pull, 1, "2,2 3,2", "3,2 4,2"},
                 {Pass, 1, "5,2 4,2", "5,2 4,2"},      {Dodge, 2, "1,2 4,2", "1,2 4,2"},
                 {StepBack, 1, "2,2 5,2", "3,2 4,2"},  {None, 1, "3,2 4,2", "3,2 4,2"}};
    for (auto& c : cases) {
        for (int holds : {0, 1}) {
            me.PlaceOn(At(3, 2));
            foe.PlaceOn(At(4, 2));
            Hero(foe).m_nState_posfunc_hold = holds;
            std::string expected = holds ? c.held : c.free;
            // Pass and Dodge move me alone, so holding foe changes nothing for them; StepBack
            // moves both, and a hold stops both. The return value must say whether anyone moved,
            // hence the comparison with the starting fields.
            EXPECT_EQ(Knockback::KnockbackSkill(me, foe, c.type, c.range, 0), expected != "3,2 4,2");
            EXPECT_EQ(Names({me.m_sCurHex, foe.m_sCurHex}), expected) << static_cast<int>(c.type);
        }
    }
}

TEST_F(RulesOfAttack, ADrawBringsATargetNextToMeFromEverySide) {
    constexpr int FROM_TWO_FIELDS = 10402;
    for (int row : {2, 3}) {
        me.PlaceOn(At(4, row));
        for (auto& hex : MapManager::GetInstance()->AllHexes()) {
            if (MapManager::GetDistance(hex, me.m_sCurHex) != 2) continue;
            foe.PlaceOn(hex);
            Knockback::KnockbackSkill(me, foe, DataHero_SkillBase::SkillPosType::Draw, FROM_TWO_FIELDS, 0);
            EXPECT_EQ(MapManager::GetDistance(foe.m_sCurHex, me.m_sCurHex), 1) << Names({hex});
            // One step from where he stood and next to me: foe has to stop on a field between, not
            // land on the far side.
            EXPECT_EQ(MapManager::GetDistance(foe.m_sCurHex, hex), 1) << Names({hex});
        }
    }
}

TEST_F(RulesOfAttack, CooldownsMoveAtOnceOrWithTheEndOfTheTurn) {
    // Slot 99 reaches both skills. Left alone, other goes from 2 turns to 1 and used starts its
    // full 4. Changed at once, other is capped at 3 before the turn counts down (2 + 5 gives 3,
    // then 2); held back, it is capped afterwards (1 + 99 gives 3).
    struct Case {
        int slot, change;
        bool held, changes;
        int other, used;  // turns left when the turn is over
    } cases[] = {{2, 0, false, false, 1, 4},  {2, 5, false, true, 2, 4}, {2, -5, false, true, 0, 4},
                 {3, -1, false, false, 1, 4}, {3, -1, true, true, 1, 3}, {99, -1, true, true, 0, 3},
                 {99, 99, true, true, 3, 4},  {7, 1, true, false, 1, 4}};
    Teach(me, 1).excelData.skill_cool = me.m_lSkillData[0].nCoolTime = 3;
    Teach(me, 1).excelData.skill_cool = 4;
    UnitSkillData &other = me.m_lSkillData[1], &used = me.m_lSkillData[2];
    other.nCoolTime = 3;
    used.nCoolTime = 4;
    me.m_bUsedSkill = true;
    for (auto& c : cases) {
        other.nRemainTurn = 2;
        used.nRemainTurn = 0;
        // This flag marks the turn as already counted; left set, the next case would see no
        // countdown.
        me.m_bUsedSkillCoolTimeUpdate = false;
        EXPECT_EQ(Gauges::AddSkillCoolTime(me, c.slot, c.change, c.held), c.changes) << &c - cases;
        Gauges::UpdateUsedMagicRemainTurn(me);
        Gauges::UpdateUsedMagicRemainTurn(me);  // counts once
        EXPECT_EQ(std::pair(other.nRemainTurn, used.nRemainTurn), std::pair(c.other, c.used)) << &c - cases;
    }
}

TEST_F(RulesOfAttack, TheArenasMakeALongBattleDeadlier) {
    ModeBuffs::UpdateModeTurnBuff(20);
    EXPECT_EQ(Hero(me).GetAtk(), 200);
    game->m_eAreaModeType = AreaModeType::RealTime_PVPDungeon;
    for (int left : {21, 20, 19}) ModeBuffs::UpdateModeTurnBuff(left);
    EXPECT_EQ(Hero(foe).m_nH_Final_Atk_up_mul, 10);

    game->m_sBattleResultData->nPlayerTotalHP = game->m_sBattleResultData->nMonsterTotalHP = 1000;
    // With 200 of 1000 total health the player's side rages; the enemies, still unhurt, do not.
    Hero(me).m_nCurHP = 200;
    ModeBuffs::UpdateRageMode();
    ModeBuffs::UpdateRageMode();
    EXPECT_EQ(Hero(me).m_nH_Final_Atk_up_mul, 30);
    EXPECT_TRUE(ModeBuffs::IsActiveRageMode(true));
    EXPECT_FALSE(ModeBuffs::IsActiveRageMode(false));
}

}  // namespace
