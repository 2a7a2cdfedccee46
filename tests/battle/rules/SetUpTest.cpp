/*
 * Checks how a stored hero record becomes a unit with battle numbers: passives, runes, leader
 * skills, stage scaling, guard tower upgrades and account bonuses. Record and Wear build the data,
 * and Join turns it into a unit and gathers what it gives to its team in teamEffects.
 * ShareTeamEffects then hands the gathered effects to every unit that has joined, so it has to
 * come after the last Join. Some tests build an InstantHero directly, which shows the numbers
 * outside a battle.
 */
#include "battle/rules/UnitSetUp.h"
#include "data/hero/DataHero_Tower.h"
#include "state/UserData.h"
#include "state/arena/GuardTowerData.h"
#include "state/arena/ReplayData.h"
#include "state/hero/HeroData.h"
#include "state/hero/HeroStore.h"
#include "state/hero/HeroUnitData.h"
#include "tests/battle/field/FieldTest.h"
#include "util/hero/EffectRules.h"
#include "util/hero/InstantHero.h"

namespace {

constexpr int BORIN = 1101, LUCAN = 1104, HULDA = 1106, SERA = 1201, MARCELLA = 1402, ROLAND = 1403,
              VORZAG = 1503, TROLL = 3006, SCALES = 3015;

class RulesOfSetUp : public FieldTest {
protected:
    // Copies the skills of the hero's table row into the record, so the id must exist there. The
    // grade is 4 for everyone, though building a monster may replace it.
    static Ptr<HeroData> Record(int id, int level = 30) {
        auto hero = New<HeroData>();
        hero->HeroID = id;
        hero->Level = level;
        hero->StarGrade = 4;
        std::ranges::copy(DataHero_HeroBase::Instance()->GetResource(id)->listSkill, hero->SkillID.begin());
        return hero;
    }
    static RuneData& Wear(HeroData& hero, int set) {
        // Runes fill the slots in turn, starting at 1. The item id is put together from slot and
        // set: the first rune of set 2 is 510000 + 1000 + 20 = 511020.
        int slot = hero.dRuneDatas->Datas.Count() + 1;
        auto rune = New<RuneData>();
        rune->RuneSlot = slot;
        rune->ItemID = 510000 + slot * 1000 + set * 10;
        hero.dRuneDatas->Datas.Add(slot, rune);
        return *rune;
    }
    PlayerBase& Join(HeroData& hero, bool team, bool leads = false) {
        PlayerBase& unit = *Object::Make("Unit", &units->GetObject())->Add<PlayerBase>();
        // SetInitValue comes before the unit enters the list and adds to teamEffects, so units
        // that joined earlier do not have these effects yet.
        UnitSetUp::SetInitValue(unit, hero, leads, team, 0, &teamEffects);
        units->m_lPlayers.push_back(&unit);
        return unit;
    }
    void ShareTeamEffects() {
        for (auto& unit : units->m_lPlayers) unit->m_sInstantHero->SetCommonPassive(*unit, true, teamEffects);
    }

    // Filled by Join and read by ShareTeamEffects. It keeps growing until a test clears it.
    CommonEffects teamEffects;
};

TEST_F(RulesOfSetUp, PassivesRunesAndEveryWholeSetCount) {
    constexpr int GUARD = 2, FURY = 1;
    auto record = Record(LUCAN);
    // With the rune added next, this makes five of GUARD and one of FURY. Two runes complete a
    // GUARD set, so it counts twice with one rune left over, while the single FURY rune completes
    // nothing and is missing from m_EquipRuneSet.
    for (int set : {GUARD, GUARD, GUARD, GUARD, FURY}) Wear(*record, set);
    RuneData& rune = Wear(*record, GUARD);
    rune.runeSystemEffect = "H_maxhp_up_add";
    rune.RuneMainOptionParam = 300;
    auto option = New<RuneOptionData>();
    option->EffectStrID = "H_cri_up_add";
    option->Param = 7;
    rune.dRuneOptionDatas->Datas.Add(4, option);

    InstantHero hero(*record);
    // No rune option here names speed or revenge; these two come from the passives among the
    // skills that Record copied.
    EXPECT_EQ(hero.GetTurnSpeed(), hero.GetBasicTurnSpeed() + 8);
    EXPECT_EQ(hero.m_lCnd_H_revenge.size(), 1u);
    EXPECT_EQ(hero.m_nDef_up_mul, 30);
    EXPECT_EQ(hero.m_EquipRuneSet, std::set{GUARD});
    EXPECT_EQ(hero.GetCriticalRate(), hero.GetBasicCriticalRate() + 7);
    EXPECT_EQ(hero.GetHP(false), hero.GetBasicHP() + 300);
}

TEST_F(RulesOfSetUp, AnUnknownHeroHasNoNumbers) {
    HeroData nobody;
    nobody.HeroID = 7;
    EXPECT_EQ(InstantHero(nobody).GetMaxHP(false, false), 0);
    log.clear();
}

// Both allies get 15 on health, but only the guardian gets 20 on defence, so each effect of the
// leader skill picks its own heroes. The enemy gets nothing from the other side, nor from its own
// comrade who does not lead.
TEST_F(RulesOfSetUp, ALeaderReachesThoseWhomHisSkillNames) {
    Join(*Record(BORIN), true, true);
    Join(*Record(VORZAG), false);  // does not lead
    InstantHero& guardian = *Join(*Record(HULDA), true).m_sInstantHero;
    InstantHero& wizard = *Join(*Record(SERA), true).m_sInstantHero;
    InstantHero& enemy = *Join(*Record(HULDA), false).m_sInstantHero;
    ShareTeamEffects();
    EXPECT_EQ(std::pair(guardian.m_nH_maxhp_up_mul, guardian.m_nBasic_Def_up_mul), std::pair(15.f, 20.f));
    EXPECT_EQ(std::pair(wizard.m_nH_maxhp_up_mul, wizard.m_nBasic_Def_up_mul), std::pair(15.f, 0.f));
    EXPECT_EQ(std::pair(enemy.m_nH_maxhp_up_mul, enemy.m_nBasic_Def_up_mul), std::pair(0.f, 0.f));
    // The bonus raises current health along with the maximum, so nobody enters the battle already
    // hurt.
    EXPECT_EQ(wizard.GetHP(false), wizard.GetMaxHP(false, false));

    // What the first leader gave must go first, or the check for emptiness would find it. The mode
    // has to change before the Join, because that is where leader effects are gathered.
    teamEffects.clear();
    const_cast<Skill&>(*DataHero_SkillBase::Instance()->GetResource(110140)).excelData.leaderskill_mode = 2;
    Join(*Record(BORIN), true, true);
    EXPECT_TRUE(teamEffects.empty()) << "only against players";
}

TEST_F(RulesOfSetUp, TheShieldsOfRuneSetsAddUpAndComeAfterTheHealth) {
    constexpr int SET = 2;
    // This is the table's own row, so it must be changed before anyone wearing the set joins.
    auto& bonus = *DataItem_Item_SetData::Instance()->GetResource(SET)->listSystemEffect[0]->sSystemEffect;
    bonus.SystemEffectID = "State_hp_shield";
    bonus.eSystemEffectTarget = SystemEffectTargetType::CommonAttackerTeam;
    bonus.SystemEffectValue1 = 25;
    auto wearer = Record(SERA);
    for (int i = 0; i < 2; ++i) Wear(*wearer, SET);
    InstantHero& hero = *Join(*wearer, true).m_sInstantHero;
    Join(*wearer, true);
    // The leader joins last and raises maximum health. Were the shield worked out first, it would
    // be too small: with 1000 health raised by 15 per cent, half is 575, not 500.
    Join(*Record(BORIN), true, true);
    ShareTeamEffects();
    // Two wearers with one set each give 25 + 25 = 50 per cent, so twice the shield is the whole
    // maximum health.
    EXPECT_EQ(hero.m_nState_hp_shield * 2, static_cast<float>(hero.GetMaxHP(false, false)));
    // The sum must not be written back into the shared row, or later battles would start from 50.
    EXPECT_EQ(bonus.SystemEffectValue1, 25);
}

TEST_F(RulesOfSetUp, AChangedSkillKeepsItsLevel) {
    auto roland = Record(ROLAND);
    // The levels of a skill have consecutive ids, so this asks for three levels up. When another
    // skill takes its place, those three steps must still show in the id: 140353.
    roland->SkillID[0] += 3;
    PlayerBase& unit = Join(*roland, true);
    PlayerBase& general = Join(*Record(MARCELLA), true, true);
    ShareTeamEffects();
    EXPECT_EQ(unit.m_lSkillData[0].nSkillID, 140353);
    EXPECT_EQ(general.m_lSkillData[0].nSkillID, 140210);
}

TEST_F(RulesOfSetUp, AStageScalesItsMonstersAndThePartsOfBossesTwice) {
    auto troll = Record(TROLL, 35);
    HeroUnitData plain, doubled;
    // Corrections are percentages: 200 doubles health and attack. Defence has a correction of its
    // own, which stays as it was, so it must come out the same for both.
    doubled.nCorrectionHP = doubled.nCorrectionAtk = 200;
    InstantHero one, other, part;
    one.SetInstantHero(*troll, false, nullptr, {}, &plain);
    other.SetInstantHero(*troll, false, nullptr, {}, &doubled);
    // Record wrote 4; building the monster put the grade for level 35 into the record itself.
    EXPECT_EQ(troll->StarGrade, 3);
    EXPECT_EQ(other.GetBasicAtk(), 2 * one.GetBasicAtk());
    EXPECT_EQ(other.GetBasicDef(), one.GetBasicDef());
    part.SetInstantDummyHero(*Record(SCALES), {}, false, nullptr, {}, &doubled);
    EXPECT_TRUE(part.GetCheckBigHeroDummy());
    // The basic health already holds the stage's 200 per cent, and the part's health applies it
    // once more: 100 would become 200 and then 400.
    EXPECT_EQ(part.GetPartHP(), 2 * part.GetBasicHP());

    // These are the edges: everything up to level 20, even below zero, is grade 1, level 21 begins
    // grade 2, and from 61 on the grade stays at 6.
    for (auto [level, stars] : {std::pair{-5, 1}, {20, 1}, {21, 2}, {60, 5}, {61, 6}, {100, 6}})
        EXPECT_EQ(UtilFunction::GetMonsterGrade(level), stars) << level;
}

TEST_F(RulesOfSetUp, AGuardTowersLevelIsThatOfItsSkillsTogether) {
    GuardTowerDatas upgrades;
    int level = 0;
    for (auto& skill : DataHero_Tower::Instance()->GetResEnumerator()) {
        auto upgrade = New<GuardTowerData>();
        upgrade->GuardTowerDataIndex = skill.excelData.skill_id;
        // The levels run 1, 9999, 3. The impossible one must add nothing, which leaves 1 + 3 = 4
        // for the tower.
        upgrade->Level = ++level == 2 ? 9999 : level;  // another player's nonsense
        upgrades.SetData(upgrade);
    }
    InstantHero tower;
    tower.SetInstantGuardTowerHero(*Record(PlayerBase::ARENA_TOWER_ID, 1), false, &teamEffects, {},
                                   &upgrades);
    EXPECT_EQ(tower.GetLevel(), 1 + 3);
    EXPECT_GT(tower.GetHP(false), tower.GetBasicHP());
    // The tower itself never joins the units; its gift of 2 on attack reaches this hero only
    // through teamEffects.
    PlayerBase& unit = Join(*Record(SERA), true);
    ShareTeamEffects();
    EXPECT_EQ(unit.m_sInstantHero->m_nAtk_up_mul, 2);
}

TEST_F(RulesOfSetUp, AReplayUsesTheAccountAsItWasAndMenusAsItIs) {
    auto record = Record(SERA);
    record->UserCSN = UserData::CSN = 5;
    UserData::sMyHeroAccountStat->nAccountAtk = 40;
    // Nothing else adds attack to this hero, so the difference is the account bonus alone.
    auto more = [](const InstantHero& hero) { return hero.GetAtk() - hero.GetBasicAtk(); };
    auto moreInBattle = [&] { return more(*Join(*record, true).m_sInstantHero); };
    EXPECT_EQ(moreInBattle(), 40);
    // The record now belongs to somebody else, so the bonus of the player's own account must not
    // apply.
    record->UserCSN = 6;
    EXPECT_EQ(moreInBattle(), 0);
    game->m_battle.sReplayData = New<ReplayData>();
    // During a replay the bonus comes from the recorded attacker: 9, not the 40 of today.
    game->m_battle.sReplayData->sAttackerHeroData->nAccountAtk = 9;
    EXPECT_EQ(moreInBattle(), 9);
    record->UserCSN = 5;
    // The replay is still set, but a hero built without joining a battle uses the current account,
    // as a menu would.
    EXPECT_EQ(more(InstantHero(*record)), 40);
}

}  // namespace
