/*
 * Checks how a unit that plays by itself chooses its skill, walk and target on small laid-out
 * fields. Move opens a turn, lets AITest::AIProc pick a walk and puts the unit at its end; Strike
 * runs AIProc again for the attack and returns the defender, or null after a pass. Skills are
 * added with Teach and named by slot, where 0 is usually the one a unit starts with and 1 the
 * first one taught. Provocation holds the slot of the provoker and -1 for none, so 0 already
 * counts as provoked.
 */
#include "battle/ai/AITest.h"
#include "battle/ai/TargetPriority.h"
#include "battle/ai/UnitSkills.h"
#include "battle/field/Rolls.h"
#include "battle/field/map/MapRanges.h"
#include "framework/scenes/SSSceneManager.h"
#include "state/stage/PreLocalStatus.h"
#include "tests/battle/field/FieldTest.h"
#include "util/hero/InstantHero.h"

namespace {

class AutomaticPlay : public FieldTest {
protected:
    /// Lets it choose its walk, and puts it at the end of that.
    std::string Move(PlayerBase& unit, int slot = 0) {
        OpenTurn(unit, slot);
        AITest::AIProc(unit);
        Hexes walk = std::exchange(unit.m_lMoveHexs, {});
        if (!walk.empty()) unit.PlaceOn(walk.back());
        return Names(walk);
    }

    /// Whom it strikes from where it stands; nobody when it passes.
    Ref<PlayerBase> Strike(PlayerBase& unit) {
        units->m_sCurrentPlayer = &unit;
        unit.SetPlayerAction(ACT::ATTACKHILIGHT);
        AITest::AIProc(unit);
        return unit.m_sAct == ACT::PASS ? nullptr : units->m_sDefenderPlayer;
    }
};

TEST(SkillRoll, EachSkillHasFourFifthsOfWhatIsLeft) {
    // A row holds the roll, the number of skills and the expected place. Up to 80 the first skill
    // is taken, the second gets four fifths of the other 20 and so reaches 96, the third reaches
    // 99.2. The last skill takes what remains, which is why 100 gives place 1 of two but 3 of
    // four.
    const int cases[][3] = {{80, 3, 0},  {81, 3, 1},  {96, 3, 1}, {97, 3, 2},
                            {100, 2, 1}, {100, 1, 0}, {99, 4, 2}, {100, 4, 3}};
    for (auto [roll, candidates, place] : cases)
        EXPECT_EQ(UnitSkills::PickByRoll(roll, candidates), place) << roll;
}

TEST_F(AutomaticPlay, ABigUnitStopsBeforeItsPartWouldStandOnAFriend) {
    LayOpenGround();
    PlayerBase &boss = Add(false, 6, 2), &part = Add(false, 6, 3);
    boss.m_sInstantHero->m_bigHero = part.m_sInstantHero->m_bigHeroDummy = true;
    part.m_sInstantHero->m_sParentBossRaid = &boss;
    // The part keeps one row further than the boss. At 4,2 the boss would bring it to 4,3, where a
    // friend stands, so the walk has to end at 5,2.
    part.SetDummyHexOffset(0, 1);
    boss.m_sInstantHero->m_nFly = 1;
    Add(false, 4, 3);
    OpenTurn(boss);
    EXPECT_EQ(Names(AITest::FindTargetPlayerPath(boss, {}, At(4, 2), false)), "5,2");
}

TEST_F(AutomaticPlay, TakesTheMostUrgentSkillThatIsReadyAndHasATarget) {
    LayOpenGround();
    PlayerBase& unit = Add(false, 4, 2);
    Add(true, 3, 2);
    Skill &second = Teach(unit, 1), &third = Teach(unit, 1);
    second.excelData.ai_skill_use_level = third.excelData.ai_skill_use_level = 3;
    EXPECT_EQ(UnitSkills::getAutoPlayerSkillSlot(unit), 2);
    second.excelData.ai_skill_use_level = 4;
    EXPECT_EQ(UnitSkills::getAutoPlayerSkillSlot(unit), 1);
    unit.m_lSkillData[1].nRemainTurn = 1;
    EXPECT_EQ(UnitSkills::getAutoPlayerSkillSlot(unit), 2);
    // This names the provoker's slot and not the absence of one; a provoked unit falls back to its
    // first skill.
    unit.m_sInstantHero->m_nState_provoke = 0;
    EXPECT_EQ(UnitSkills::getAutoPlayerSkillSlot(unit), 0);
    unit.m_sInstantHero->m_nState_provoke = -1;
    third.excelData.distance = 6;
    EXPECT_EQ(UnitSkills::getAutoPlayerSkillSlot(unit), 0);
}

TEST_F(AutomaticPlay, HealsOnlyWhoIsWounded) {
    LayOpenGround();
    PlayerBase &healer = Add(false, 4, 2), &other = Add(false, 5, 2);
    Skill& heal = Teach(healer, 1, 0, SkillType::Heal);
    heal.excelData.ai_skill_type = heal.excelData.ai_skill_use_level = 1;
    // 75 is not yet a wound worth a heal and 55 is, so the limit lies somewhere between.
    other.m_sInstantHero->m_nCurHP = 75;
    EXPECT_EQ(UnitSkills::getAutoPlayerSkillSlot(healer), 0);
    other.m_sInstantHero->m_nCurHP = 55;
    EXPECT_EQ(UnitSkills::getAutoPlayerSkillSlot(healer), 1);
    healer.setSkillSlot(1);
    EXPECT_EQ(Strike(healer), &other);
}

TEST_F(AutomaticPlay, ASkillWithoutRangeHasTargetsAlsoWhenTheRollChoseIt) {
    LayOpenGround();
    PlayerBase &unit = Add(false, 8, 2), &far = Add(true, 0, 0);
    Teach(unit, 0, 11);
    // Choosing the slot also draws the targets, so it has to come before Strike. The first blow
    // uses them up and the second finds nobody.
    ASSERT_EQ(UnitSkills::getAutoPlayerSkillSlot(unit), 1);
    EXPECT_EQ(Move(unit, 1), "");
    EXPECT_EQ(Strike(unit), &far);
    EXPECT_EQ(Strike(unit), nullptr) << "they serve once";
}

TEST_F(AutomaticPlay, ARaidBossStrikesWhomItHasAnnounced) {
    LayOpenGround();
    PlayerBase& boss = Add(false, 7, 2);
    boss.m_sInstantHero->m_bossRaid = true;
    for (int row = 0; row < 5; ++row) Add(true, 0, row);
    Teach(boss, 0, 12).excelData.ai_skill_use_level = 1;
    UnitSkills::DrawPreRaidBossAutoPlayerSkillSlot(boss);
    EXPECT_EQ(UnitSkills::GetHeadsUpSkillSlot(boss), 1);
    const Units announced = boss.m_lPreTargetUnits;
    ASSERT_EQ(announced.size(), 2u);
    for (int turn = 0; turn < 5; ++turn) {
        // Another seed could bring another draw, so the same slot and the same two of five targets
        // show that the announcement is kept.
        units->m_nCurrentRandomSeedIndex = Rolls::NextSeed(units->m_nCurrentRandomSeedIndex);
        EXPECT_EQ(UnitSkills::getAutoPlayerSkillSlot(boss), 1);
        EXPECT_EQ(boss.m_lPreTargetUnits, announced);
    }
}

TEST_F(AutomaticPlay, WhoHidesIsNotAnnouncedByOneWhoHasJustSummoned) {
    LayOpenGround();
    PlayerBase &boss = Add(false, 7, 2), &hidden = Add(true, 0, 0), &seen = Add(true, 0, 2);
    boss.m_sInstantHero->m_bossRaid = true;
    hidden.m_sInstantHero->m_nState_Hide = 1;
    Teach(boss, 0, 11).excelData.ai_skill_use_level = 1;
    Teach(boss, 1, 0, SkillType::Summon);
    for (int turn = 0; turn < 5; ++turn) {
        boss.setSkillSlot(2);
        units->m_nCurrentRandomSeedIndex = Rolls::NextSeed(units->m_nCurrentRandomSeedIndex);
        UnitSkills::DrawPreRaidBossAutoPlayerSkillSlot(boss);
        EXPECT_EQ(boss.m_lPreTargetUnits, Units{&seen});
    }
}

TEST_F(AutomaticPlay, PrefersWhatTheSkillSaysThenTheMarkThenTheProvoker) {
    LayOpenGround();
    PlayerBase &unit = Add(true, 4, 2), &whole = Add(false, 3, 2), &wounded = Add(false, 5, 2);
    wounded.m_sInstantHero->m_nCurHP = 40;
    EXPECT_EQ(Strike(unit), &wounded);
    // The mark outweighs the wound, and provocation outweighs both. Once the provoker is out of
    // reach the unit passes rather than strike the marked one beside it.
    whole.m_nTargetPoint = PlayerBase::AUTO_TARGET_POINT;
    EXPECT_EQ(Strike(unit), &whole);
    unit.m_sInstantHero->m_nState_provoke = wounded.m_nInitSlot;
    EXPECT_EQ(Strike(unit), &wounded);
    wounded.PlaceOn(At(7, 2));
    EXPECT_EQ(Strike(unit), nullptr) << "it sees nobody else";

    unit.m_sInstantHero->m_nState_provoke = -1;
    Teach(unit, 1).excelData.ai_skill_target = 2;
    EXPECT_NEAR(TargetPriority::GetAttackPriorityPointTypeValue(unit, wounded), 60000.05f, 0.06f);
}

TEST_F(AutomaticPlay, InTheArenaTheMarkSwaysNobodyWhomAReplayPlaysAnew) {
    LayOpenGround();
    game->m_eAreaModeType = AreaModeType::PVPDungeon;
    PlayerBase &hero = Add(true, 4, 2), &marked = Add(false, 3, 2), &helper = Add(false, 5, 2);
    Teach(helper, 2, 0, SkillType::Buff);
    marked.m_nTargetPoint = PlayerBase::AUTO_TARGET_POINT;
    auto isSwayed = [&](PlayerBase& unit) {
        return TargetPriority::GetAttackPriorityPoint(unit, marked) > 100;
    };
    EXPECT_TRUE(isSwayed(hero));
    EXPECT_FALSE(isSwayed(helper));
    hero.m_sInstantHero->m_nState_Panic = 0;
    EXPECT_FALSE(isSwayed(hero));
}

TEST_F(AutomaticPlay, WalksRoundWaterAndFliesOverIt) {
    // The last line of the sketch is row 0, so the water fills rows 0 and 1 between unit and
    // target. The way on foot leads along row 2, two hexes a turn.
    Lay(". . . . .\n . ~ ~ ~ .\n. ~ ~ ~ .");
    PlayerBase& unit = Add(false, 0, 0);
    Add(true, 4, 0);
    EXPECT_EQ(Move(unit), "0,1 1,2");
    EXPECT_EQ(Move(unit), "2,2 3,2");
    EXPECT_EQ(Move(unit), "4,2 4,1");

    // Too wide to cross in one turn: it takes the way on foot.
    unit.PlaceOn(At(0, 0));
    unit.m_sInstantHero->m_nFly = 1;
    EXPECT_EQ(Move(unit), "0,1 1,2");
    EXPECT_EQ(unit.m_sInstantHero->GetFly(), 1);
}

TEST_F(AutomaticPlay, AnArcherStepsBackAndAMageComesNoNearerThanHeMust) {
    Lay(". . . . . . . .");
    PlayerBase &unit = Add(false, 3, 0), &target = Add(true, 4, 0);
    Teach(unit, 3);
    // The archer at column 3 has its target at 4 and backs off to 1, where the distance is the 3
    // its skill reaches.
    EXPECT_EQ(Move(unit, 1), "2,0 1,0");
    EXPECT_EQ(Strike(unit), &target);

    target.PlaceOn(At(5, 0));
    Teach(unit, 3, 1);
    // The target is now 4 away. One step to column 2 brings it within 3, and from there the next
    // turn has no reason to walk.
    EXPECT_EQ(Move(unit, 2), "2,0");
    EXPECT_EQ(Move(unit, 2), "");
}

TEST_F(AutomaticPlay, APiercingBlowComesFromWhereItHitsTwo) {
    LayOpenGround();
    PlayerBase& unit = Add(false, 3, 3);
    Add(true, 4, 2).m_sInstantHero->m_nCurHP = 10;
    Add(true, 5, 2);
    Skill& pierce = Teach(unit, 1);
    pierce.eSkillRangeType = DataHero_SkillBase::SkillRangeType::Offset_Target;
    pierce.excelData.range_code = 10301;
    // From 3,2 the blow goes along row 2 and meets the enemies at 4,2 and 5,2.
    EXPECT_EQ(Move(unit, 1), "3,2");
}

TEST_F(AutomaticPlay, InPanicItRunsAndStrikesNobody) {
    LayOpenGround();
    PlayerBase &unit = Add(false, 4, 2), &target = Add(true, 3, 2);
    unit.m_sInstantHero->m_nState_Panic = 0;
    EXPECT_NE(Move(unit), "");
    target.PlaceOn(At(unit.m_sCurHex->Column() + 1, unit.m_sCurHex->Row()));
    EXPECT_EQ(Strike(unit), nullptr);
}

TEST_F(AutomaticPlay, ARunnerMakesForTheFirstColumn) {
    LayOpenGround();
    PlayerBase& unit = Add(false, 5, 2);
    Add(true, 6, 2);
    Teach(unit, 1, 20);
    EXPECT_EQ(Move(unit, 1), "4,2 3,2");
}

TEST_F(AutomaticPlay, ALastArcherWhoIsWalledInIsAskedOnceToGiveUp) {
    Object::Make("ZiVuriManager")->Add<SSSceneManager>();
    Lay(". .");
    PlayerBase& archer = Add(true, 0, 0);
    Add(false, 1, 0);
    archer.m_lSkillData.clear();
    Teach(archer, 2);
    game->m_nRanged_hero_surrender = 2;
    // Two stuck turns are counted, the third brings the question, and the fourth must not repeat
    // it. While it is open the game does not count as in play, so it is closed before the next
    // turn.
    for (int turn = 1; turn <= 4; ++turn) {
        OpenTurn(archer);
        MapRanges::CheckStuckRangedHero(archer);
        Seconds(1);
        ASSERT_EQ(IsShown("OpTypedPopup"), turn == 3) << turn;
        EXPECT_EQ(game->checkGameInplayStatus(), turn != 3);
        if (turn == 3) Back();
    }

    auto& run = *PreLocalStatus::g_SelectStageInfo->sRepeatWarSettingData;
    run.nAutoWarStatus = _tagREPEATWAR_STATUS_TYPE::AUTO;
    game->m_battle = PreLocalStatus::BattleChoice(100101);
    // Sets the count to its limit, so that the absence of the question is due to the repeated run
    // and not to a count too low.
    game->m_nCurrentRanged_hero_surrenderCount = game->m_nRanged_hero_surrender;
    OpenTurn(archer);
    MapRanges::CheckStuckRangedHero(archer);
    Seconds(1);
    EXPECT_FALSE(IsShown("OpTypedPopup")) << "nobody looks on while battles repeat";
}

TEST_F(AutomaticPlay, WithNobodyToAimAtTheTurnStillEnds) {
    Lay(".");
    PlayerBase& unit = Add(false, 0, 0);
    Teach(unit, 2, 1);
    for (int slot : {0, 1}) {
        // No Strike follows: with no enemy on the field the move alone has to end in a pass, for
        // the first skill and for the taught one.
        Move(unit, slot);
        EXPECT_EQ(unit.m_sAct, ACT::PASS) << slot;
    }
}

}  // namespace
