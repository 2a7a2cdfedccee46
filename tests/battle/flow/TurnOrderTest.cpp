/*
 * Checks who acts next and a few other rules of battle that need no running scene: gauges, the
 * preview of turns, health bars, big units, skipped rounds and the splitting of silver. Units are
 * put on open ground and their gauges are set by hand; TurnOrder then fills the gauges and names
 * the unit by its index in the shared list of players. Index and random position both live in the
 * PlayerManager, so a test that starts afresh has to reset them itself.
 */
#include "battle/rules/TurnOrder.h"

#include "battle/show/IngameRewardGroupData.h"
#include "tests/battle/field/FieldTest.h"
#include "util/hero/InstantHero.h"

namespace {

class Turns : public FieldTest {
protected:
    Turns() { LayOpenGround(); }

    PlayerBase& Runner(int speed, float gauge = 0) {
        // The number of units so far serves as the column, so nobody shares a hex. The ground is
        // nine columns wide, which limits a test to nine.
        PlayerBase& unit = Add(true, static_cast<int>(units->m_lPlayers.size()), 0);
        unit.m_sInstantHero->m_nBasicTurnSpeed = unit.m_sInstantHero->m_nTurnSpeed = speed;
        unit.m_nTurnValue = gauge;
        return unit;
    }
};

TEST_F(Turns, TheFullestLivingGaugeActs) {
    struct Case {
        const char* what;
        double type;
        std::vector<std::pair<int, float>> runners;  // speed, gauge
        int acts;
    };
    // The second and third case have the same runners. With setting 1 the first is already full at
    // 100 and acts; with setting 0 the gauges grow first, and the faster one overtakes it from 99.
    const Case cases[] = {
        {"the first of equals", 1, {{100, 120}, {100, 120}}, 0},
        {"exactly full is enough", 1, {{10, 100}, {200, 99}}, 0},
        {"a tick comes before every choice", 0, {{10, 100}, {200, 99}}, 1},
        {"an unknown setting is the second", 7, {{90, 0}, {110, 0}}, 1},
        {"when nobody moves, the fullest", 0, {{0, 10}, {0, 30}, {0, 30}}, 1},
    };
    for (const Case& test : cases) {
        // Indices and columns start from 0 again for each case.
        units->m_lPlayers.clear();
        Tune("c_spd_gauge_type", test.type);
        for (auto [speed, gauge] : test.runners) Runner(speed, gauge);
        EXPECT_EQ(TurnOrder::UpdateCurrentTurnIndex(), test.acts) << test.what;
    }
}

TEST_F(Turns, TheDeadNeverActAndTheSeedMovesOn) {
    Runner(100, 150).bDead = true;
    PlayerBase& slow = Runner(103);
    // This is the last position in the row of random numbers, and the next choice has to wrap
    // around to 0 instead of reading past it.
    units->m_nCurrentRandomSeedIndex = 193;
    EXPECT_EQ(TurnOrder::UpdateCurrentTurnIndex(), 1);
    EXPECT_EQ(slow.m_nTurnValue, 100.93999481201172f);
    EXPECT_EQ(units->m_nCurrentRandomSeedIndex, 0);

    slow.bDead = true;
    // With nobody alive there is no index to give, and the search must end rather than fill gauges
    // forever.
    EXPECT_EQ(TurnOrder::UpdateCurrentTurnIndex(), -1);
    EXPECT_TRUE(TurnOrder::GetPlayerTurnQueue(5).empty());
}

TEST_F(Turns, OnlyWhatAGaugeGainsInItsTurnStays) {
    PlayerBase& unit = Runner(100);
    // What was there at the start of the turn is taken away: 124.6 - 104.6 leaves 20. A loss
    // during the turn, 74.6 - 104.6, would be negative and becomes 0.
    for (auto [atEnd, left] : {std::pair{104.6f, 0.f}, {124.6f, 20.f}, {74.6f, 0.f}}) {
        unit.m_nInitTurnValue = 104.6f;
        unit.m_nTurnValue = atEnd;
        TurnOrder::SpendGauge(unit);
        EXPECT_EQ(unit.m_nTurnValue, left);
    }
}

TEST_F(Turns, ThePreviewChangesNothing) {
    PlayerBase &quick = Runner(250), &slow = Runner(100);
    EXPECT_EQ(TurnOrder::GetPlayerTurnQueue(5), (Units{&quick, &quick, &slow, &quick, &quick}));
    // Places count from 1, and the third belongs to the slow one.
    EXPECT_EQ(quick.m_lTurnOrders, (std::vector{1, 2, 4, 5}));
    TurnOrder::UpdatePreCurrentTurn(5);
    EXPECT_EQ(quick.m_lTurnOrders, (std::vector{1, 2}));
    EXPECT_EQ(quick.m_nTurnValue, 0);
    EXPECT_EQ(units->m_nCurrentRandomSeedIndex, 1);
}

TEST_F(Turns, ABarGrowsByAShieldThatDoesNotFit) {
    PlayerBase& unit = Runner(100);
    InstantHero& hero = *unit.m_sInstantHero;
    hero.m_nCurHP = 80;
    hero.m_nMaxState_hp_shield = 15;
    // 80 health and a shield of 15 fit into 100, so the bar keeps its length.
    EXPECT_FLOAT_EQ(unit.GetHPRatio(true), 0.8f);
    hero.m_nMaxState_hp_shield = 30;
    hero.m_nState_hp_shield = 10;
    // The shield's greatest value decides, not what is left of it: 80 + 30 exceeds 100, so the bar
    // stands for 100 + 30 = 130. Health fills 80 of that, and health with the remaining shield 90.
    EXPECT_FLOAT_EQ(unit.GetHPRatio(true), 80 / 130.f);
    EXPECT_FLOAT_EQ(unit.GetHPRatio(false), 0.8f);
    EXPECT_FLOAT_EQ(unit.GetShieldHPRatio(), 90 / 130.f);
}

TEST_F(Turns, ABigUnitIsNotBlockedByItsOwnPartsAndTakesThemAlong) {
    PlayerBase &big = Add(false, 4, 3), &part = Add(false, 5, 4);
    big.m_sInstantHero->m_bigHero = part.m_sInstantHero->m_bigHeroDummy = true;
    part.m_sInstantHero->m_sParentBossRaid = &big;
    part.SetDummyHexOffset(0, 1);
    Add(true, 2, 3);
    EXPECT_EQ(part.DummyHexFor(*At(4, 3)), At(5, 4));
    // The same offset leads to another column from an even row than from an odd one, because the
    // rows are shifted against each other.
    EXPECT_EQ(part.DummyHexFor(*At(4, 2)), At(4, 3));
    // True means blocked. Here the part would move to 4,3, where its own big unit stands, and that
    // is allowed.
    EXPECT_FALSE(part.CheckDummyHex(big, *At(4, 2)));
    EXPECT_TRUE(part.CheckDummyHex(big, *At(2, 2))) << "the hero stands there";
    EXPECT_TRUE(part.CheckDummyHex(big, *At(4, 6))) << "outside of the map";
    // The part does not count as a monster of its own.
    EXPECT_EQ(units->GetReaminHeroCount(false), 1);

    big.SetPlayerAction(ACT::DEAD);
    EXPECT_EQ(units->m_lPlayers.size(), 2u);
}

TEST_F(Turns, AQuickWinInTheGuildsDungeonJumpsFewerRoundsLaterOn) {
    struct {
        int round, usedTurns, jump;
    } cases[] = {{1, 1, 4}, {1, 4, 1}, {1, 9, 1}, {20, 0, 5}, {22, 0, 3}, {30, 0, 1}};
    // The cases fit 5 less the turns used, so 5 - 1 = 4. Late rounds allow no more than 25 less
    // the round, so 25 - 22 = 3, and the jump is at least 1.
    for (auto [round, usedTurns, jump] : cases) {
        game->m_nCurrentRoundStage = round;
        EXPECT_EQ(game->GetJumpRound(usedTurns), jump) << round << " " << usedTurns;
    }
}

TEST(Drops, SilverFallsInPiles) {
    using Drop = IngameRewardGroupData;
    // Up to 150 stays one pile. 151 becomes two and 301 three, and the last pile takes what the
    // division leaves over: 100, 100, 101.
    EXPECT_EQ(Drop::Of(150, 0, 0), (Drop{150}));
    EXPECT_EQ(Drop::Of(151, 0, 0), (Drop{75, 76}));
    EXPECT_EQ(Drop::Of(301, 1, 2), (Drop{100, 100, 101, 1, 2}));
    EXPECT_EQ(Drop::Of(0, 0, 1).Count(), 1);
}

}  // namespace
