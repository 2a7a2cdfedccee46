/*
 * Puts effects on one bare hero and checks the numbers that its getters give while they run and
 * after they end. The fixture fills in round base figures, such as 1000 HP and 200 attack, so that
 * each expected value can be worked out by hand. Tests add an effect, pass turns with
 * SpendAllBuff, and then read the hero or the manager's list again.
 */
#include "data/ResManager.h"
#include "tests/Client.h"
#include "util/hero/EffectKinds.h"

using namespace StructSystemEffect;

namespace {

class Effects : public Client {
protected:
    Effects() {
        if (!ResManager::Instance()) Object::Make("Tables")->Add<ResManager>();
        hero.m_eHeroElement = DataHero_HeroBase::eHeroElement::FIRE;
        hero.m_nLevel = 10;
        hero.m_nBasicHP = hero.m_nInitHP = hero.m_nCurHP = 1000;
        hero.m_nBasicAtk = hero.m_nAtk = hero.m_nBasicDef = hero.m_nDef = 200;
        hero.m_nBasicTurnSpeed = hero.m_nTurnSpeed = 100;
        hero.m_nMoveRange = 3;
    }

    // The turns come before the second and third values here, though AddBuff takes them last, so
    // that a case can leave those two out. Zero turns make an effect permanent.
    bool Add(std::string_view key, float first, int turns, float second = 0, float third = 0) {
        return effects.AddBuff(hero, key, first, second, third, turns);
    }
    std::string Running() const {
        std::string text;
        for (auto& effect : effects.GetSystemEffectList())
            text += effect.m_sEffectID + ":" + std::to_string(effect.m_nRemainTurn) + " ";
        return text;
    }
    /// All its plain numbers, which lie before, between and after the members that own memory.
    std::string Numbers() const {
        // The raw memory from one member up to, but without, another. It rests on the order in
        // which InstantHero declares its members: one that owns memory must stay out of these
        // ranges, as its pointers may differ while its content is the same.
        auto bytes = [](const void* from, const void* to) {
            return std::string(static_cast<const char*>(from), static_cast<const char*>(to));
        };
        return bytes(&hero.m_nAtk, &hero.m_Immune_debuff) +
               bytes(&hero.m_State_spd_down_mul_reduce, &hero.m_lCnd_H_atk_up_add) +
               std::to_string(hero.m_Immune_debuff.size());
    }

    InstantHero hero;
    CSystemEffectManager& effects = hero.m_SystemEffects;
};

// One turn has to undo an effect byte for byte. A leftover stops the test, since it would spoil
// the comparison for the kinds after it.
TEST_F(Effects, EveryKindChangesSomethingAndTakesJustThatBack) {
    hero.m_nCurHP = 500;  // no maximum sinks below it
    const std::string before = Numbers();
    for (auto& kind : AllEffectKinds()) {
        ASSERT_TRUE(Add(kind.key, 1.5f, 1, 2, 0)) << kind.key;  // the second is fire, or an amount
        EXPECT_NE(Numbers(), before) << kind.key;
        effects.SpendAllBuff(hero);
        ASSERT_EQ(Numbers(), before) << kind.key;
    }
}

TEST_F(Effects, StatsFollowFromWhatIsOnAUnit) {
    // Worked from the fixture's figures: 150 percent off stops at 0 for attack but at 1 for
    // defence. The third value of H_spd_up_add is a ceiling: 100 + 30 is held at 120, while a
    // ceiling of 90 leaves the base 100 alone. A slowing of 25.9 loses its fraction first, so 75
    // remains and not 74.
    struct Case {
        const char* key;
        float first, second, third;
        int (InstantHero::*stat)() const;
        int expected;
    } cases[] = {
        {"H_atk_up_add", 50, 2, 0, &InstantHero::GetAtk, 250},
        {"H_atk_up_add", 50, 1, 0, &InstantHero::GetAtk, 200},  // for water only
        {"H_atk_down_mul", 25, 0, 0, &InstantHero::GetAtk, 150},
        {"H_atk_down_mul", 150, 0, 0, &InstantHero::GetAtk, 0},
        {"H_def_down_mul", 150, 0, 0, &InstantHero::GetDef, 1},
        {"State_guard", 0, 50, 0, &InstantHero::GetDef, 300},
        {"H_spd_up_add", 30, 0, 120, &InstantHero::GetTurnSpeed, 120},
        {"H_spd_up_add", 30, 0, 90, &InstantHero::GetTurnSpeed, 100},
        {"H_spd_down_mul", 25.9f, 0, 0, &InstantHero::GetTurnSpeed, 75},
        {"H_spd_down_mul", 300, 0, 0, &InstantHero::GetTurnSpeed, 0},
        {"State_hide", 1, 0, 0, &InstantHero::GetMoveRange, 4},
        {"State_move_hold", 1, 0, 0, &InstantHero::GetMoveRange, 0},
        {"Basic_atk_up_mul_move_down_add", 50, 1, 0, &InstantHero::GetMoveRange, 2},
    };
    for (auto& c : cases) {
        int before = (hero.*c.stat)();
        Add(c.key, c.first, 1, c.second, c.third);
        EXPECT_EQ((hero.*c.stat)(), c.expected) << c.key << " " << c.first;
        effects.SpendAllBuff(hero);
        EXPECT_EQ((hero.*c.stat)(), before) << c.key;
    }
}

TEST_F(Effects, PercentagesOfTheBaseLeaveFlatAmountsAloneAndFinalOnesTakeAll) {
    Add("H_atk_up_add", 100, 0);
    Add("Basic_atk_up_mul", 50, 0);
    Add("H_atk_up_mul", 25, 0);
    Add("H_final_atk_up_mul", 100, 0);
    hero.mHeroAccountStat.nAccountAtk = 7;
    // Half of the base 200 makes it 300, the flat 100 makes 400, a quarter more 500, the final 100
    // percent 1000, and the account's 7 comes on top: 1007.
    EXPECT_EQ(hero.GetAtk(), (300 + 100) * 5 / 4 * 2 + 7);

    Add("H_maxhp_up_mul", 25, 0);
    hero.mHeroAccountStat.nAccountHP = 150;
    hero.SetH_Final_maxhp_up_mul(50);
    hero.m_nH_State_Final_maxhp_value = 500;
    // 1000 and a quarter is 1250, the account's 150 makes 1400, and the final 50 percent 2100.
    // With false as second argument the 500 is taken off as well.
    EXPECT_EQ(hero.GetMaxHP(false, true), 2100);
    EXPECT_EQ(hero.GetMaxHP(false, false), 1600);
    hero.m_nH_State_Final_maxhp_value = 9000;
    EXPECT_EQ(hero.GetMaxHP(false, false), 1);
    EXPECT_EQ(Running(), "") << "what stays for good is in no list";
}

TEST_F(Effects, HealthSinksWithItsMaximumWhenAnEffectComesOrEnds) {
    Add("H_maxhp_up_add", 500, 1);
    hero.m_nCurHP = 1400;
    // Both effects give a maximum of 1500. Were health capped between the end of the old one and
    // the start of the new, it would drop to 1000.
    Add("H_maxhp_up_add", 500, 2);
    EXPECT_EQ(hero.m_nCurHP, 1400) << "the new one takes the place of the old one";
    Add("H_maxhp_up_add", 200, 3);
    EXPECT_EQ(hero.m_nCurHP, 1200) << "which holds up less";
    for (int turn = 0; turn < 3; ++turn) effects.SpendAllBuff(hero);
    EXPECT_EQ(hero.m_nCurHP, 1000);

    Add("H_maxhp_down_mul", 10, 1);
    EXPECT_EQ(hero.m_nCurHP, 900);
    effects.SpendAllBuff(hero);
    EXPECT_EQ(hero.m_nCurHP, 900) << "it has to be healed";
}

TEST_F(Effects, ResistanceToSlowingCountsWhenTheEffectComes) {
    Add("State_spd_down_mul_reduce", 50, 1);
    // Half of 25 is 12.5, kept as 12. The resistance ends a turn earlier, but the slowing stays at
    // 12, and that amount, not 25, has to be given back.
    Add("H_spd_down_mul", 25, 2);
    effects.SpendAllBuff(hero);
    EXPECT_EQ(hero.m_nH_spd_up_mul, -12);
    effects.SpendAllBuff(hero);
    EXPECT_EQ(hero.m_nH_spd_up_mul, 0);
}

// Equal length isn't enough, whatever the strength: 90 percent for 3 turns is refused against 10
// percent for 3. State_provoke gives way even to fewer turns, and State_dot_dmg piles up. A
// replacement joins the end of the list.
TEST_F(Effects, OnlyALongerOneReplacesThatOfItsGroup) {
    EXPECT_TRUE(Add("H_atk_up_mul", 10, 3));
    EXPECT_FALSE(Add("H_atk_up_mul", 90, 3));
    EXPECT_TRUE(Add("State_provoke", 3, 3));
    EXPECT_TRUE(Add("State_provoke", 0, 1)) << "the last provoker has the word";
    EXPECT_TRUE(Add("H_atk_up_mul", 5, 4));
    EXPECT_TRUE(Add("State_dot_dmg", 5, 2) && Add("State_dot_dmg", 5, 1));
    EXPECT_EQ(Running(), "State_provoke:1 H_atk_up_mul:4 State_dot_dmg:2 State_dot_dmg:1 ");
    EXPECT_EQ(hero.m_nAtk_up_mul, 5);
    EXPECT_EQ(hero.m_nState_provoke, 0);
}

TEST_F(Effects, AShieldReplacesOneThatHasFewerPointsLeft) {
    // Shields are percentages of the 1000 maximum, so the newcomer of 25 brings 250 points. That
    // beats 249 whatever the turns and loses to 251 even with 9; at equal points it needs more
    // than the 2 turns of the one in place.
    struct Case {
        float left;
        int turns;
        bool replaces;
    } cases[] = {{249, 1, true}, {251, 9, false}, {250, 2, false}, {250, 3, true}};
    for (auto& c : cases) {
        effects.DispelTargetBuff(hero, "State_hp_shield");
        Add("State_hp_shield", 50, 2);
        hero.m_nState_hp_shield = c.left;
        EXPECT_EQ(Add("State_hp_shield", 25, c.turns), c.replaces) << c.left << " " << c.turns;
        EXPECT_EQ(hero.m_nState_hp_shield, c.replaces ? 250 : c.left);
    }
}

TEST_F(Effects, AUnitHasRoomForEightMarks) {
    Add("H_atk_up_mul", 10, 1);
    // One and seven fill the eight places, so the next is turned away without touching the hero. A
    // permanent effect needs no place, and AddBuff's last argument set to true gets past the
    // limit.
    for (int i = 0; i < 7; ++i) Add("State_dot_dmg", 1, 2);
    EXPECT_FALSE(Add("State_stun", 1, 1));
    EXPECT_EQ(hero.m_nState_stun, 0);
    EXPECT_TRUE(Add("H_atk_up_mul", 10, 2)) << "it takes the place of the one that it replaces";
    EXPECT_TRUE(Add("H_def_up_mul", 10, 0));
    EXPECT_TRUE(effects.AddBuff(hero, "H_cri_up_add", 10, 0, 0, 1, true));
}

TEST_F(Effects, DispelsTakeTheOldestOfAType) {
    for (auto* key : {"H_atk_up_mul", "State_stun", "H_def_up_mul", "State_no_heal", "State_sleep"})
        Add(key, 1, 2);
    EXPECT_EQ(effects.DispelBuff(hero, BuffType::DEBUFF, 2).back().m_sEffectID, "State_no_heal");
    EXPECT_EQ(effects.DispelBuff(hero, BuffType::BUFF, 0).size(), 1u);
    EXPECT_EQ(Running(), "H_def_up_mul:2 State_sleep:2 ");
    EXPECT_EQ(hero.m_nState_stun, 0);
}

TEST_F(Effects, AnImmunityLastsWhileAnyOfItsEffectsDoes) {
    Add("Immune_debuff", 301, 1, 1);
    Add("Immune_debuff_group", 301, 2, 1);
    effects.SpendAllBuff(hero);
    EXPECT_TRUE(hero.IsImmuneTo(301));
    EXPECT_FALSE(hero.IsImmuneTo(302));
    effects.SpendAllBuff(hero);
    EXPECT_FALSE(hero.IsImmuneTo(301));
}

TEST_F(Effects, APlaceOutsideOfAnArrayIsIgnored) {
    const std::string before = Numbers();
    // The place comes as a float. 1e20 fits no int, and converting it would be undefined, so the
    // range has to be tested first.
    for (float place : {-1.f, 2.f, 1e20f}) Add("H_atk_up_mul_hp_ratio", place, 0, 50);
    EXPECT_EQ(Numbers(), before);
    Add("Extra_dmg_mul_buff_count", 99, 0, 5);
    EXPECT_EQ(hero.m_aExtra_dmg_mul_buff_count[0], 5);
}

TEST_F(Effects, ABossShowsOneBarAtATime) {
    hero.m_bigHero = true;
    hero.m_nCurHP = 25000;
    EXPECT_EQ(hero.GetHP(true), 25000);
    EXPECT_EQ(hero.GetMaxHP(true, false), 1000);
    hero.m_nMax_Single_bossRaid_Value = 10000;
    // 25000 in bars of 10000 leaves 5000 in the current one. Without a bar size, as above, the
    // whole amount is given.
    EXPECT_EQ(hero.GetHP(true), 5000);
    EXPECT_EQ(hero.GetMaxHP(true, false), 10000);
    EXPECT_EQ(hero.GetHP(false), 25000);
}

}  // namespace
