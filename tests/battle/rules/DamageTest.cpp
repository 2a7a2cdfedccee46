/*
 * Pins down what a blow does, from the roll that decides its kind, through effects, shields and
 * guardians, to death, revival and the end of a battle. The numbers rest on a plain blow of 100
 * from me against a foe with 1000 health. Forecast asks for the damage without dealing it, while
 * Strike carries the blow out, so the steps after a Strike build on the health and effects it has
 * left.
 */
#include "battle/field/FlowCues.h"
#include "battle/field/HudCues.h"
#include "battle/rules/BossParts.h"
#include "battle/rules/Death.h"
#include "battle/rules/Heals.h"
#include "battle/rules/Health.h"
#include "battle/rules/Revival.h"
#include "battle/rules/attack/AttackState.h"
#include "battle/rules/attack/UnitDamage.h"
#include "battle/rules/effects/EventSkills.h"
#include "data/main/DataMain_RT.h"
#include "framework/Logging.h"
#include "state/stage/BattleResultData.h"
#include "tests/battle/rules/RulesTest.h"

namespace {

class RulesOfDamage : public RulesTest {
protected:
    // The one who is struck comes first and the attacker second, as in the GetPreShield and
    // GetPreDead calls below.
    int Forecast(float pincer = 0) { return UnitDamage::GetPreDamage(foe, me, pincer); }

    /// Makes the foe a raid boss, and gives it a part with 150 health.
    PlayerBase& PartOfFoe() {
        // The foe has to be the raid boss and the part's parent, since blows on the part are
        // expected to come off the foe's health.
        Hero(foe).m_bossRaid = true;
        Hero(foe).m_nMax_Single_bossRaid_Value = 400;
        SkillOf(me).excelData.range_code = 1;
        PlayerBase& part = Fighter(false, 5, 2);
        Hero(part).m_bossRaidDummy = true;
        Hero(part).m_sParentBossRaid = &foe;
        // A plain blow of 100 leaves 50 of these 150, so the second one breaks the part. Both
        // fields are set together so that it starts whole.
        Hero(part).m_nPartInitHP = Hero(part).m_nPartCurHP = 150;
        return part;
    }
};

// Seed index 197 and slot 5 add up to 202, yet the lookups find what was put in row 3, so the
// index has to wrap round the table. The resistance columns wrap too: Skill_Resistance1 + 12 comes
// back to Skill_resistance_1, and Skill_Resistance15 to Skill_resistance_3.
TEST_F(RulesOfDamage, ARollIsReadByTheSlotAndTheSeed) {
    auto row = [](int index) -> auto& {
        return const_cast<DataMain_RT::Row&>(DataMain_RT::Instance()->GetResource(index)->excelData);
    };
    row(3).Judge_AI = 11;
    row(3).Skill_resistance_1 = 12;
    row(3).Skill_resistance_3 = 13;
    units->m_nCurrentRandomSeedIndex = 197;
    EXPECT_EQ(Rolls::GetRandomSeedValueByHeroSlot(5, _tagRT::Skill_sub_act1 + 3), 11);
    EXPECT_EQ(Rolls::GetRandomSeedValueByHeroSlot(5, _tagRT::Skill_Resistance1 + 12), 12);
    EXPECT_EQ(Rolls::GetRandomSeedValueByHeroSlot(5, _tagRT::Skill_Resistance15), 13);
    EXPECT_EQ(Rolls::GetRandomSeedValueByHeroSlot(5, _tagRT::Skill_Resistance15 + 2), 12);

    units->m_nCurrentRandomSeedIndex = -9;  // a peer's nonsense
    // A negative index must not stop the battle: the roll falls back to 1 and a single line is
    // logged.
    EXPECT_EQ(Rolls::GetRandomSeedValueByHeroSlot(5, _tagRT::Critical), 1);
    EXPECT_EQ(std::exchange(log, {}).size(), 1u);
}

// Neighbouring cases sit one point either side of a threshold. WATER against TREE glances at 20
// but not at 19, and glancing is asked first there, since a critical rate of 50 would otherwise
// win as it does against LIGHT. DARK against LIGHT is critical at 35, while LIGHT against DARK
// falls short at 34 and glances.
TEST_F(RulesOfDamage, TheElementDecidesWhichKindOfBlowIsAskedFirst) {
    using enum UtilFunction::AttackStateType;
    using enum DataHero_HeroBase::eHeroElement;
    struct Case {
        DataHero_HeroBase::eHeroElement mine, his;
        int critical, glancing;
        UtilFunction::AttackStateType expected;
    } cases[] = {{WATER, LIGHT, 50, 50, Critical}, {WATER, TREE, 50, 20, Glancing},
                 {WATER, TREE, 50, 19, Critical},  {WATER, FIRE, 35, 0, Critical},
                 {DARK, LIGHT, 35, 0, Critical},   {LIGHT, DARK, 34, 50, Glancing},
                 {DARK, DARK, 49, 49, Normal}};
    for (auto& c : cases) {
        Hero(me).m_eHeroElement = c.mine;
        Hero(foe).m_eHeroElement = c.his;
        Hero(me).m_nCriticalRate = c.critical;
        Hero(me).m_nGlancingRate = c.glancing;
        EXPECT_EQ(GetAttackStateType(UtilFunction::GetElementRelationType(Hero(me), Hero(foe)), me, foe),
                  c.expected)
            << &c - cases;
    }
}

// Some rows show limits: Extra_dmg_mul 9999 stops at 400, and Reduce_dmg_mul 100 still lets 20
// through. Reduce_dmg_limit_by_hp 3 holds the blow to 3% of 1000 health, which is 30. The last row
// shows that fractions round up.
TEST_F(RulesOfDamage, EffectsOnEitherSideChangeABlow) {
    struct Case {
        bool onMe;
        const char* key;
        float first, second;
        int expected;
    } cases[] = {
        {true, "H_cri_up_add", 50, 0, 150},           {true, "H_glancing_up_add", 50, 0, 70},
        {true, "State_element_breaker", 1, 0, 120},   {true, "State_def_penetration", -100, 0, 200},
        {true, "Extra_dmg_mul", 9999, 0, 400},        {true, "Extra_dmg_mul_buff_count", 1, 5, 105},
        {true, "Extra_dmg_mul_hp_ratio", 0, 30, 130}, {true, "H_atk_up_mul_hp_ratio", 1, 30, 100},
        {true, "State_hp_change_dmg", 10, 0, 150},    {true, "State_provoke", 0, 0, 80},
        {false, "Reduce_dmg_mul", 100, 0, 20},        {false, "Reduce_dmg_mul_buff_count", 1, 500, 95},
        {false, "Reduce_dmg_limit_by_hp", 3, 0, 30},  {false, "State_dmg_increase", 25, 0, 125},
        {false, "State_invincible", 1, 0, 0},         {false, "H_def_down_add", 1, 0, 101},  // 100.05
    };
    EXPECT_EQ(Forecast(), 100);
    // The pincer bonus has a ceiling: even 999 adds no more than half of the blow.
    EXPECT_EQ(Forecast(999), 150);
    for (auto& c : cases) {
        PlayerBase& unit = c.onMe ? me : foe;
        Give(unit, c.key, c.first, 1, c.second);
        EXPECT_EQ(Forecast(), c.expected) << c.key;
        // Without this the effects would pile up, and the next row would no longer start from 100.
        Hero(unit).m_SystemEffects.SpendAllBuff(Hero(unit));
    }
    EXPECT_EQ(Health(me), 1000) << "a forecast costs nothing";
}

// A share of a stat becomes the same share of extra damage. An attacker with 750 of 1000 health
// gives 175, or 125 when the missing quarter counts; the foe's turn value of 25 gives 125 or 175.
// Conditions that do not hold, such as an attacker without debuffs, leave the plain 100.
TEST_F(RulesOfDamage, CircumstancesRaiseASkill) {
    using enum DataHero_SkillBase::SkillDamageSupportValueType;
    Hero(me).m_nCurHP = 750;
    Hero(me).m_nTurnSpeed = 75;
    Hero(foe).m_nCurHP = 500;
    Hero(foe).m_nTurnSpeed = 210;
    foe.m_nTurnValue = 25;
    // Both count as debuffs and neither as a buff, so they serve the debuff count (100 + 2 * 100 =
    // 300), the zero buff case and the stun case at once.
    Give(foe, "State_stun", 1, 1);
    Give(foe, "State_no_heal", 1, 1);
    SkillOf(me).excelData.main_act_stat3_dmg_mul = 100;
    std::pair<DataHero_SkillBase::SkillDamageSupportValueType, int> cases[] = {
        {ATTACKER_CUR_HP_PERCENT, 175}, {ATTACKER_REVERSE_CUR_HP_PERCENT, 125},
        {ATTACKER_DEBUFF_COUNT, 100},   {ATTACKER_TURN_SPEED_HIGH, 100},
        {ATTACKER_TURN_SPEED_LOW, 150}, {DEFENDER_REVERSE_CUR_HP_PERCENT, 150},
        {DEFENDER_DEBUFF_COUNT, 300},   {DEFENDER_TURN_SPEED_HIGH, 200},
        {DEFENDER_ZERO_BUFF, 200},      {DEFENDER_BOSS_UNIT, 100},
        {DEFENDER_NORMAL_UNIT, 200},    {DEFENDER_TURN_RATIO_HIGH, 125},
        {DEFENDER_TURN_RATIO_LOW, 175}, {DEFENDER_STUN_STATE, 200}};
    for (auto [type, expected] : cases) {
        SkillOf(me).eSurppotSkillDamageValueType = type;
        EXPECT_EQ(Forecast(), expected) << static_cast<int>(type);
    }
}

// Bonuses are added together before they multiply. With 20% of the foe's greatest health in play
// the value is 200, so 25% for levels gives 200 * 1.25 = 250, and a critical blow adds another
// 50%: 200 * 1.75 = 350. In the arena that critical share falls to 25%, hence 200 * 1.5 = 300.
TEST_F(RulesOfDamage, LevelsAddToTheKindOfBlowAndTheArenaBluntsCriticalOnes) {
    SkillOf(me).excelData.skill_lv_up_dmg_mul = 25;
    SkillOf(me).eSubSkillDamageValueType = DataHero_SkillBase::SkillDamageValueType::DEFENDER_MAX_HP;
    SkillOf(me).excelData.main_act_stat2_dmg_mul = 20;
    EXPECT_EQ(Forecast(), 250);
    Hero(me).m_nCriticalRate = 100;
    EXPECT_EQ(Forecast(), 350);
    Tune("c_arena_cridmg_reduce_factor", 1);
    game->m_eAreaModeType = AreaModeType::PVPDungeon;
    EXPECT_EQ(Forecast(), 300);
    // Damage type 1 doubles the 300, the same factor that State_def_penetration of -100 brings in
    // the test of effects.
    SkillOf(me).excelData.main_damage_type = 1;
    EXPECT_EQ(Forecast(), 600);
}

TEST_F(RulesOfDamage, TheLogTellsEveryStepOnlyWhenAsked) {
    UtilFunction::SetUserDebugCode(UtilFunction::DebugCode_Log);
    // This strike comes before the flag is set, and GetPreDead stays silent even with it on, so
    // the log must still be empty when Forecast is called.
    Strike();
    game->m_IsDebugDamageLog = true;
    UnitDamage::GetPreDead(foe, me, 0);
    EXPECT_TRUE(log.empty());
    Forecast();
    auto lines = std::exchange(log, {});
    EXPECT_TRUE(std::ranges::any_of(lines, [](auto& line) {
        return line.find("Damage Flow 5 Value 200 skillDamage_mul 100 Damage 200") != line.npos;
    }));
}

// A shield of 12.5% of 1000 health holds 125. The first blow takes 100 of it and shows 0. The 25
// that remain weaken the second blow to 75, and the shield goes. GetPreShield tells beforehand
// whether the shield will outlast the blow.
TEST_F(RulesOfDamage, AShieldTakesTheBlowFirstAndGoesWhenItBreaks) {
    Give(foe, "State_hp_shield", 12.5f, 3);
    EXPECT_TRUE(UnitDamage::GetPreShield(foe, me, 0));
    Strike();
    EXPECT_EQ(Health(foe), 1000);
    EXPECT_FALSE(UnitDamage::GetPreShield(foe, me, 0));
    Strike();
    EXPECT_EQ(Health(foe), 925);
    EXPECT_EQ(EffectsOn(foe), "");
    EXPECT_EQ(said, (std::vector<std::string>{"0", "75"}));

    // On the training stage a blow takes no health, so the 925 stays.
    game->m_eAreaModeType = AreaModeType::TrainnigStage;
    Strike();
    EXPECT_EQ(Health(foe), 925);
}

TEST_F(RulesOfDamage, AGuardianTakesHisShareUntilHeFalls) {
    PlayerBase& guardian = Fighter(false, 6, 2);
    Hero(guardian).m_nCurHP = 30;
    // The guardian is named by his m_nInitSlot, and the last two numbers split the blow: 75 for
    // the foe and 25 for him. He goes from 30 to 5, and the second share kills him.
    Give(foe, "State_dmg_share", static_cast<float>(guardian.m_nInitSlot), 3, 75, 25);
    Strike();
    EXPECT_EQ(Health(foe), 925);
    EXPECT_EQ(Health(guardian), 5);
    // Added only now, so that the second blow leaves an effect of its own. The list then shows
    // that State_dmg_share has gone with the guardian while other effects stay.
    AddAct(me, "H_atk_down_mul", Target::Target, 10, 1);
    Strike();
    EXPECT_TRUE(guardian.bDead);
    EXPECT_EQ(EffectsOn(foe), "H_atk_down_mul:1");
}

// The limit is 12.5% of 1000, or 125. Two blows take 50 each off the greatest health, the third
// only the 25 that are left, and the fourth nothing.
TEST_F(RulesOfDamage, BlowsBreakHealthOffUpToALimitAndPainFillsTheGauge) {
    Tune("c_state_final_maxhp_value", 12.5);
    Give(me, "State_maxhp_decrease", 25, 0, 50);
    Give(foe, "State_lost_hp_per_spd_gauge_up", 7);
    for (int expected : {950, 900, 875, 875}) {
        Strike();
        EXPECT_EQ(Hero(foe).GetMaxHP(false, false), expected);
    }
    // Four blows bring 7 each, so the gauge also fills on the one that no longer lowers the
    // greatest health.
    EXPECT_EQ(foe.m_nTurnValue, 28);
    // With the limit ignored, a blow takes its full 50 again, from 875 to 825.
    Give(me, "Ignore_limit_Cnd_H_maxhp_decrease", 1);
    Strike();
    EXPECT_EQ(Hero(foe).GetMaxHP(false, false), 825);
}

// The first blow sinks the greatest health by 400 to the limit of 40%, which drags the current
// health from 1000 to 600, yet only the blow's own 100 is reported as lost. The second takes 600
// to 500. The last reports 500 and not 900, since no more can be lost than was there.
TEST_F(RulesOfDamage, OnlyTheBlowCountsWhenTheGreatestHealthHasSunk) {
    Tune("c_state_final_maxhp_value", 40);
    Give(me, "State_maxhp_decrease", 100, 0, 400);
    for (auto [blow, health] : {std::pair(100, 600), {100, 500}, {900, 0}}) {
        int before = Health(foe);
        // The leading :: is needed because the fixture's own Health function hides the outer name.
        // The health before the blow has to be read first, as this call changes it.
        EXPECT_EQ(::Health::SetDamage(foe, blow, &me).lost, std::min(before, blow));
        EXPECT_EQ(Health(foe), health);
    }
}

// A fatal blow leaves the foe at 1 until TurnEndRevive raises him. The buff goes first and adds
// 25% of 1000, giving 251. The passive follows with full health and a turn value of 40. The third
// blow finds neither and kills.
TEST_F(RulesOfDamage, ABuffRevivesBeforeAPassiveAndEachOnlyOnce) {
    Hero(foe).m_lCnd_State_revive.push_back({.m_eConditionType = Condition::My_Passive_Revive_Below,
                                             .m_nConditionValue1 = 1,
                                             .m_nStatUpParam2 = 40});
    Give(foe, "State_revive", 25, 3);
    // State_no_heal must not keep the foe from rising, and State_revenge must not answer the blow
    // that felled him. Both are gone after the revival.
    Give(foe, "State_no_heal", 1, 3);
    Give(foe, "State_revenge", 100);
    Hero(me).m_nAtk = 9000;
    for (int risesWith : {251, 1000}) {
        EXPECT_FALSE(Strike().bRevenge);
        EXPECT_EQ(Health(foe), 1);
        // The revival is settled when the blow falls, so losing the buff before the turn ends does
        // not cancel it.
        Hero(foe).m_SystemEffects.DispelTargetBuff(Hero(foe), "State_revive");  // this was its last turn
        EXPECT_EQ(Revival::TurnEndRevive(), 1.5f);
        EXPECT_EQ(Health(foe), risesWith);
        EXPECT_EQ(EffectsOn(foe), "");
    }
    EXPECT_EQ(foe.m_nTurnValue, 40);
    Strike();
    EXPECT_TRUE(foe.bDead);
    EXPECT_EQ(Revival::TurnEndRevive(), 0);
}

// Each heal is worth 300. The second has room for only 200 below the greatest health, yet its text
// still says 300.
TEST_F(RulesOfDamage, AHealShowsWhatWasGivenAndNothingWhenItIsBlocked) {
    SkillOf(me).eSkillType = SkillType::Heal;
    Hero(me).m_nCurHP = 500;
    Give(me, "State_hp_recovery_up", 50);
    for (int expected : {800, 1000}) {
        Strike(me, {&me});
        EXPECT_EQ(Health(me), expected);
    }
    Hero(me).m_nCurHP = 500;
    Give(me, "State_no_heal", 1);
    Strike(me, {&me});
    EXPECT_EQ(Health(me), 500);
    EXPECT_EQ(said, (std::vector<std::string>{"300", "300", "0"}));
}

TEST_F(RulesOfDamage, PoisonKillsInTheNameOfWhoCastIt) {
    Ref<PlayerBase> killer;
    g_Hud->AddKillLog.Add([&](Ref<PlayerBase> who, Ref<PlayerBase>) { killer = who; });
    EXPECT_FALSE(Heals::DotDamage(foe));
    PlayerBase& victim = Fighter(false, 4, 3);
    AddAct(me, "State_poisoning_dmg_increase", Target::Target, 100, 3, 20);
    Strike(me, {&victim});
    Heals::DotDamage(victim);
    // Taking the killer out empties the variable, so the check at the end cannot pass on this
    // first death.
    EXPECT_EQ(std::exchange(killer, nullptr), &me) << "also when it slows";
    // Otherwise the next blow would poison the foe as well and spoil the sum expected below.
    SkillOf(me).listSystemEffect.clear();

    AddAct(me, "State_dot_dmg", Target::Target, 50, 3);
    Strike();
    Give(foe, "State_dot_dmg_reduce", 25, 1);
    EXPECT_TRUE(Heals::DotDamage(foe));
    // The blow takes 100. The damage over time is 50% of 1000 health, less a quarter, which is
    // 375.
    EXPECT_EQ(Health(foe), 900 - 375);
    Strike();
    Heals::DotDamage(foe);
    EXPECT_TRUE(foe.bDead);
    EXPECT_EQ(killer, &me);
}

TEST_F(RulesOfDamage, APartPassesBlowsOnToItsBossBreaksAndGrowsBack) {
    PlayerBase& part = PartOfFoe();
    Hero(part).m_bWeakDummy = true;
    Passive growsBack = Casts("Instant_parthp_recovery", Target::Attacker, 100);
    growsBack.m_nStatUpParam3 = 100;
    growsBack.m_eConditionType = Condition::My_Part_HP_Zero_After_Turn;
    growsBack.m_nConditionValue1 = 2;
    Hero(part).m_lCnd_turn_end_evt_cast.push_back(growsBack);
    AddAct(me, "State_no_heal", Target::Target, 1, 1);

    // The second blow breaks the part, as 150 - 100 - 100 is below zero. Being a weak part, it
    // then passes on 150 instead of 100, which takes the boss from 800 to 650.
    for (int expected : {900, 800, 650}) {
        Strike(me, {&part});
        EXPECT_EQ(Health(foe), expected);
    }
    // The blow was aimed at the part, but its effect ends up on the boss.
    EXPECT_EQ(EffectsOn(foe), "State_no_heal:1");
    EXPECT_EQ(BossParts::GetPartTileStatusIndex(part), BossParts::BROKEN);
    EXPECT_EQ(std::ranges::count(said, "Part broken!"), 1);

    // The passive waits for two turn ends, so the first call does nothing yet. The second brings
    // the part back with 300, twice what it began with.
    EXPECT_FALSE(EventSkills::UpdateBossRaidDummyTurnEndSkill(1));
    EXPECT_TRUE(EventSkills::UpdateBossRaidDummyTurnEndSkill(1));
    EXPECT_EQ(Hero(part).GetPartHP(), 300);
    EXPECT_EQ(said.back(), "Part restored");
}

// Both targets draw on the same 10 health, so one fatal blow could be counted twice. The death,
// the dead count and the 30 silver must each come once.
TEST_F(RulesOfDamage, ABossStruckThroughTwoPartsAtOnceDiesOnce) {
    PlayerBase& part = PartOfFoe();
    Hero(foe).m_nCurHP = 10;
    foe.m_nMonsterRewardSilver = 30;
    int deaths = 0;
    g_Flow->DeadRoutine.Add([&](Ref<PlayerBase>, float) { ++deaths; });
    EXPECT_GE(Strike(me, {&part, &foe}).nTextDelayTime, 2);
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(units->m_nOtherTeamDeadCount, 1);
    EXPECT_EQ(game->m_sBattleResultData->nGetMonsterRewardSilver, 30);
}

TEST_F(RulesOfDamage, OnlyTheDeathThatDecidesTheBattleIsTheFinalOne) {
    std::string deaths;
    // Both cues write to one string, so it keeps their order as well as their number.
    g_Flow->DeadRoutine.Add([&](Ref<PlayerBase>, float seconds) { deaths += Format("{0} ", seconds); });
    g_Flow->FinalKill.Add([&](Ref<PlayerBase>) { deaths += "final "; });
    Hero(foe).m_lCnd_Dead_evt_cast.push_back(Casts("State_stun", Target::TargetTeam, 1, 1));
    Death::Dead(foe);  // the last one, but of the first round
    EXPECT_EQ(std::exchange(deaths, ""), "1.4 ");
    EXPECT_EQ(EffectsOn(me), "State_stun:1");

    // In BOSS_WAR the boss takes the minion with him, but the minion gets no death routine: the
    // string holds one entry before the final kill, and the one after it belongs to me, whose
    // death is not final again.
    PlayerBase &boss = Fighter(false, 6, 2), &minion = Fighter(false, 7, 2);
    boss.m_bBoss = true;
    game->m_eStageMode = GameManager::StageClearType::BOSS_WAR;
    Death::Dead(boss);
    EXPECT_TRUE(minion.bDead);
    Death::Dead(me);
    EXPECT_EQ(deaths, "1 final 1 ");
}

}  // namespace
