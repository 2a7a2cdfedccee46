/*
 * Checks the calculations behind the battle display: countdowns, the automatic target cycle,
 * layered health bars, moves of turn portraits and timer text. Each test feeds hand-made values
 * straight to the function concerned.
 */
#include "battle/hud/controls/AutoPlayButtons.h"
#include "battle/hud/controls/SkillWait.h"
#include "battle/hud/overlays/UIBossRaidUnitOverlay.h"
#include "battle/hud/panels/HeroTurnManager.h"
#include "battle/hud/panels/InGameModeInfo.h"
#include "tests/battle/field/FieldTest.h"

namespace {

using HudRules = FieldTest;
using Numbers = std::vector<int>;

TEST_F(HudRules, APassiveCountsDownToItsTurn) {
    Numbers later, atOnce;
    for (int finished = 0; finished < 5; finished++) {
        // Both counts repeat every 3 finished turns: at 0 turns the passive that starts at once
        // shows 0, the other 2.
        later.push_back(PassiveCountdown(3, false, finished));
        atOnce.push_back(PassiveCountdown(3, true, finished));
    }
    EXPECT_EQ(later, (Numbers{2, 1, 0, 2, 1}));
    EXPECT_EQ(atOnce, (Numbers{0, 2, 1, 0, 2}));
}

TEST_F(HudRules, AutomaticTargetsGoRoundByMode) {
    auto round = [](bool isAgainstPlayers, bool isRaid) {
        Numbers targets{0};
        do targets.push_back(NextAutoTarget::After(targets.back(), isAgainstPlayers, isRaid).target);
        while (targets.back() != 0 && targets.size() < 9);
        return targets;
    };
    EXPECT_EQ(round(false, false), (Numbers{0, 1, 2, 3, 0}));
    EXPECT_EQ(round(true, false), (Numbers{0, 1, 0}));
    EXPECT_EQ(round(false, true), (Numbers{0, 1, 2, 4, 3, 0}));
}

TEST_F(HudRules, AFullLineOfHealthIsFullAndNoHealthIsEmpty) {
    struct Case {
        float health;
        int layer;
        float share;
    };
    // 20000 is exactly two lines of 10000 and must read as layer 1 filled, not layer 2 empty;
    // layer -1 means no health is left.
    for (Case c : {Case{25000, 2, 0.5f}, {20000, 1, 1}, {10000, 0, 1}, {9999, 0, 0.9999f}, {0, -1, 0}}) {
        EXPECT_EQ(HealthLine::Of(c.health, 10000).layer, c.layer) << c.health;
        EXPECT_FLOAT_EQ(HealthLine::Of(c.health, 10000).share, c.share) << c.health;
    }
}

TEST_F(HudRules, PortraitsTakeTheirUnitsTurnsInOrder) {
    auto unit = [] { return Object::Make("Unit")->Add<PlayerBase>(); };
    Ref<PlayerBase> a = unit(), b = unit(), c = unit(), dead;
    // Each result belongs to an entry of the first list and gives its place in the second, or -1.
    // The leading a has had its turn, so only its later entry takes place 3.
    EXPECT_EQ(TurnMoves::Between({a, b, c, b, a}, {b, c, b, a, c}), (Numbers{-1, 0, 1, 2, 3}));
    EXPECT_EQ(TurnMoves::Between({a, b, a}, {a, b, a}), (Numbers{-1, 1, 2})) << "an extra turn";
    EXPECT_EQ(TurnMoves::Between({a, dead, b, c}, {c, a}), (Numbers{-1, -1, -1, 0}));
}

TEST_F(HudRules, TheWarsTimerShowsNeitherHoursNorThePast) {
    // 3725 seconds are 1:02:05, and the hour is dropped.
    EXPECT_EQ(InGameShowTimer::TextOf(3725), "Time left 02:05");
    EXPECT_EQ(InGameShowTimer::TextOf(-4), "Time left 00:00");
}

}  // namespace
