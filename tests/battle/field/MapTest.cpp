/*
 * Checks the rules of the hex board on small maps: distances, walking paths, skill ranges, target
 * patterns, pushes and the arranging of the team before a battle. A test lays its ground first,
 * then adds units, and then asks the static map functions, which read the board from the one
 * MapManager. Results are compared as text such as "3,2 4,2", column before row. Since board and
 * units are shared by the steps of a test, changing a unit halfway alters the answers that follow.
 */
#include "battle/ai/MapQueries.h"
#include "battle/field/HudCues.h"
#include "battle/field/Rolls.h"
#include "battle/field/map/MapArrangement.h"
#include "battle/field/map/MapPaths.h"
#include "battle/field/map/MapRanges.h"
#include "battle/field/map/MapTargets.h"
#include "tests/battle/field/FieldTest.h"
#include "util/hero/InstantHero.h"

namespace {

class Map : public FieldTest {
protected:
    // The way begins after the hex the unit stands on, so a neighbour gives one name. An empty
    // text means either that there is no way or that the unit is already there.
    static std::string Way(PlayerBase& unit, int column, int row, bool aroundAll = false) {
        return Names(MapPaths::GetPath(unit.m_sCurHex, At(column, row), &unit, false, aroundAll));
    }
};

TEST_F(Map, NeighboursAreOneStepAwayInTheGridAndInTheWorld) {
    LayOpenGround();
    // The offsets to the neighbours differ between even and odd rows, so one row of each kind is
    // tried.
    for (int row : {2, 3}) {
        for (auto step : MapManager::m_aDirs[row % 2]) {
            Ref<Hex> next = At(4 + step.X, row + step.Y);
            EXPECT_EQ(MapManager::GetDistance(At(4, row), next), 1);
            EXPECT_NEAR(glm::distance(At(4, row)->WorldPosition(), next->WorldPosition()), 1.7f, 0.01f);
        }
    }
    // The three numbers add up to zero. The row stays 3, the column loses half the row rounded
    // down, 3 - 1 = 2, and the third is -(2 + 3) = -5.
    EXPECT_EQ(MapManager::Hexm_sMapPos_to_Point(At(3, 3)).ToString(), "[2 3 -5]");
    EXPECT_EQ(MapManager::GetDistance(At(0, 0), At(1, 1)), 2);
    EXPECT_EQ(MapManager::GetDistance(At(2, 1), At(2, 3)), 2);
    EXPECT_EQ(Names({At(9, 0), At(-1, 0), At(0, 7), MapManager::GetInstance()->GetCenterHex()}),
              "none none none 4,3");
}

TEST_F(Map, TilesBecomeGroundWaterAndStartingPlaces) {
    Lay("P2 ~ T - P10 E1 P1");
    const MapManager& map = *MapManager::GetInstance();
    std::vector<std::pair<int, bool>> kinds;
    for (auto& hex : map.AllHexes()) kinds.emplace_back(hex->m_nPassable, hex->IsActive());
    // The first four tiles are ground, water and two kinds that nobody can enter; the starting
    // places behind them are checked by number below.
    kinds.resize(4);
    EXPECT_EQ(kinds, (std::vector<std::pair<int, bool>>{{0, true}, {1, false}, {999, false}, {999, false}}));
    // Three tiles are marked P, but the place numbered 10 is not counted among the team's ordinary
    // ones. It is also left out of the list further down, which follows the board and not the
    // numbers.
    EXPECT_EQ(map.m_nMyTeamRespawnTotalCount, 2);
    EXPECT_EQ(Names({map.getUnitRespownHex(true, 10), map.getUnitRespownHex(false, 1),
                     map.getUnitRespownHex(false, 2)}),
              "4,0 5,0 none");
    EXPECT_EQ(Names(MapArrangement::GetUserRespawnHexList(9)), "0,0 6,0");
}

TEST_F(Map, PathsKeepToRowsAndBreakTiesAlwaysAlike) {
    LayOpenGround();
    PlayerBase& unit = Add(true, 2, 2);
    EXPECT_EQ(Way(unit, 4, 2), "3,2 4,2");
    // 3,2 and 2,3 are equally short ways to 3,3; the step along the row wins. Straight down and up
    // there are two equal ways as well, and a different choice would change where units stop.
    EXPECT_EQ(Way(unit, 3, 3), "3,2 3,3");
    EXPECT_EQ(Way(unit, 2, 4), "1,3 2,4");
    EXPECT_EQ(Way(unit, 2, 0), "2,1 2,0");
    EXPECT_EQ(Way(unit, 2, 2), "");
}

TEST_F(Map, WalkersPassFriendsAndFlyersPassAllButRocks) {
    Lay(". . . ~ . o .");
    PlayerBase &unit = Add(true, 0, 0), &other = Add(true, 1, 0);
    EXPECT_EQ(Way(unit, 2, 0), "1,0 2,0");
    // The last argument turns friends into obstacles too, and on a board of a single row there is
    // no way around.
    EXPECT_EQ(Way(unit, 2, 0, true), "");
    EXPECT_EQ(Way(unit, 4, 0), "");
    other.m_bPlayerTeam = false;
    // An enemy's hex can be the end of a way but not a step on it.
    EXPECT_EQ(Way(unit, 1, 0), "1,0");
    EXPECT_EQ(Way(unit, 2, 0), "");
    unit.m_sInstantHero->m_nFly = 1;
    EXPECT_EQ(Way(unit, 4, 0), "1,0 2,0 3,0 4,0");
    EXPECT_EQ(Way(unit, 6, 0), "");
}

TEST_F(Map, ABigUnitStandsOnlyWhereItsPartsFit) {
    Lay(". . . . . .\n . . . . ~ .\n. . . . . .");
    PlayerBase &boss = Add(false, 1, 1), &part = Add(false, 2, 1);
    boss.m_sInstantHero->m_bigHero = part.m_sInstantHero->m_bigHeroDummy = true;
    part.m_sInstantHero->m_sParentBossRaid = &boss;
    // The part keeps one column to the right of its boss, so on 3,1 it would have to stand in the
    // water at 4,1.
    part.SetDummyHexOffset(1, 0);
    OpenTurn(boss);
    const std::string movable = Marked(&Hex::m_bMovable);
    EXPECT_NE(movable.find("1,1"), std::string::npos) << movable;
    // The names are searched as plain text, which works while columns and rows have one digit:
    // "0,1" would also be found in "10,1".
    for (const char* never : {"0,1", "1,0", "3,1"})
        EXPECT_EQ(movable.find(never), std::string::npos) << never;
}

TEST_F(Map, RangesFollowTheSkill) {
    Lay(". . . . . . . .");
    PlayerBase& unit = Add(true, 0, 0);
    Add(true, 1, 0);
    OpenTurn(unit);
    // The friend on 1,0 can be passed but not displaced, so that hex is missing from the reach.
    EXPECT_EQ(Marked(&Hex::m_bMovable), "0,0 2,0");
    EXPECT_EQ(Marked(&Hex::m_bAttackable), "3,0");

    Teach(unit, 4);
    OpenTurn(unit, 1);
    // The unit can stand on 0,0 or 2,0, and four steps from there lie 4,0 and 6,0. The hex between
    // them is 5 and 3 steps away and comes in with distance type 1.
    EXPECT_EQ(Marked(&Hex::m_bAttackable), "4,0 6,0");
    Teach(unit, 4, 1);
    OpenTurn(unit, 2);
    EXPECT_EQ(Marked(&Hex::m_bAttackable), "4,0 5,0 6,0");
    Teach(unit, 1, 0, SkillType::Heal);
    OpenTurn(unit, 3);
    // A heal aims at the own side, so the unit itself and its friend come in.
    EXPECT_EQ(Marked(&Hex::m_bAttackable), "0,0 1,0 3,0");
}

TEST_F(Map, AfterAMoveOnlyUnitsOfTheAimedSideCount) {
    Lay(". . . . .");
    PlayerBase& unit = Add(true, 0, 0);
    Add(false, 1, 0);
    Add(true, 2, 0);
    Add(false, 3, 0);
    OpenTurn(unit);
    // Enemies stand 1 and 3 steps away, so up to 3 there are two and at exactly 3 there is one. At
    // exactly 2 stands a friend, who does not count for an attack.
    EXPECT_EQ(MapRanges::DrawAttackHexbyAttackRange(At(0, 0), 3), 2);
    EXPECT_EQ(MapRanges::DrawEqualDistanceAttackHexbyAttackRange(At(0, 0), 3), 1);
    EXPECT_EQ(MapRanges::DrawEqualDistanceAttackHexbyAttackRange(At(0, 0), 2), 0);
}

TEST_F(Map, PatternsKeepTheirShapeInEvenAndOddRows) {
    LayOpenGround();
    PlayerBase &unit = Add(true, 0, 0), &target = Add(false, 1, 0);
    Skill& skill = Teach(unit, 1);
    Hexes area;
    Units struck;
    for (int row : {2, 3}) {
        target.PlaceOn(At(4, row));
        skill.eSkillRangeType = DataHero_SkillBase::SkillRangeType::Center_Target;
        skill.excelData.range_code = 10191;
        MapTargets::FindTargetRange(&unit, &target, area, struck, false);
        // The target's hex and its six neighbours.
        EXPECT_EQ(area.size(), 7u);
        for (auto& hex : area) EXPECT_LE(MapManager::GetDistance(hex, target.m_sCurHex), 1) << Names({hex});

        // The target and what lies behind it, which is also where a push sends it.
        skill.eSkillRangeType = DataHero_SkillBase::SkillRangeType::Offset_Target;
        skill.excelData.range_code = 10301;
        for (auto& from : MapTargets::FindAttackbyNeighbor(target.m_sCurHex, 1)) {
            unit.PlaceOn(from);
            MapTargets::FindTargetRange(&unit, &target, area, struck, false);
            ASSERT_EQ(area.size(), 2u);
            // Two steps of 1.7 add up to 3.4 only in a straight line; around a corner the distance
            // would be shorter. So the second hex lies exactly behind the target.
            EXPECT_NEAR(glm::distance(from->WorldPosition(), area[1]->WorldPosition()), 3.4f, 0.02f);
            EXPECT_EQ(MapTargets::GetKnockbackPos(from, target.m_sCurHex, 1), area[1]);
            EXPECT_EQ(struck, Units{&target});
        }
    }

    unit.PlaceOn(At(0, 0));
    // The attacker is no longer a neighbour, and the pattern has nothing for this position: the
    // area is emptied and one line is logged.
    MapTargets::FindTargetRange(&unit, &target, area, struck, false);
    EXPECT_TRUE(area.empty());
    ASSERT_EQ(log.size(), 1u);
    EXPECT_NE(log[0].find("Key:1030143"), std::string::npos);
    log.clear();
}

TEST_F(Map, ABlockedPushGetsShorterOnlyAlongARow) {
    LayOpenGround();
    Add(false, 5, 2);
    Add(false, 4, 4);
    // Two steps would end on the enemy at 5,2, so the push stops at 4,2. The slanting push below
    // would end on 4,4 and fails altogether, although 3,3 is free; the last one would leave the
    // map.
    EXPECT_EQ(Names({MapTargets::GetKnockbackPos(At(2, 2), At(3, 2), 2)}), "4,2");
    EXPECT_EQ(Names({MapTargets::GetKnockbackPos(At(2, 1), At(3, 2), 2)}), "none");
    EXPECT_EQ(Names({MapTargets::GetKnockbackPos(At(1, 0), At(0, 0), 1)}), "none");
}

TEST_F(Map, ASkillForBothSidesSparesOnlyAnAttacker) {
    LayOpenGround();
    PlayerBase &unit = Add(true, 2, 2), &target = Add(false, 3, 2), &beside = Add(true, 4, 2);
    Skill& skill = Teach(unit, 1);
    skill.excelData.range_code = 10191;
    skill.excelData.apply_all = 1;
    MapTargets::drawAttackTargetHex(&unit, &target);
    // The area around the target holds both the attacker and the friend behind it. An attack
    // leaves out the attacker himself, while a heal takes him in; the target comes first in both.
    EXPECT_EQ(MapManager::GetInstance()->m_lAttackTargetUnits, (Units{&target, &beside}));
    skill.eSkillType = SkillType::Heal;
    MapTargets::drawAttackTargetHex(&unit, &target);
    EXPECT_EQ(MapManager::GetInstance()->m_lAttackTargetUnits, (Units{&target, &unit, &beside}));
}

TEST_F(Map, DrawnTargetsDifferAndAreNeitherDeadNorHidden) {
    LayOpenGround();
    PlayerBase& unit = Add(true, 0, 0);
    Add(false, 1, 1).bDead = true;
    Add(false, 2, 1).m_sInstantHero->m_nState_Hide = 1;
    Units open{&Add(false, 3, 1), &Add(false, 4, 1), &Add(false, 5, 1)}, drawn;
    // Five are asked for but three can be chosen, so the draw ends early instead of repeating
    // somebody.
    MapTargets::updateNoRangeSelectTargetUnits(&unit, false, drawn, 5);
    EXPECT_TRUE(std::ranges::is_permutation(drawn, open));
    // The remainder is taken by 3, the number left after the dead and the hidden are dropped;
    // counting them would change the draw.
    EXPECT_EQ(drawn[0], open[Rolls::GetRandomSeed(unit, _tagRT::Skill_Resistance2) % 3]);
}

TEST_F(Map, ArrangingPicksUpMovesAndSwaps) {
    Lay("P1 P2 P3 . P10");
    PlayerBase &first = Add(true, 0, 0), &second = Add(true, 1, 0);
    // Taps the columns in turn, then tells where the two units stand and which hex is picked up.
    auto tap = [&](std::initializer_list<int> columns) {
        for (int column : columns) MapArrangement::OnSelectHex_ArrangeMode(At(column, 0));
        return Names({first.m_sCurHex, second.m_sCurHex, MapArrangement::GetSelectedRespawnHex()});
    };
    EXPECT_EQ(tap({0}), "0,0 1,0 none") << "not while the battle runs";
    game->SetGameReadyStatus(GameReadyStatus::Arrange);
    EXPECT_EQ(tap({2}), "0,0 1,0 none");
    // The first tap picks the unit up. Plain ground and the place numbered 10 do not take it, and
    // it stays picked up.
    EXPECT_EQ(tap({0, 3, 4}), "0,0 1,0 0,0");
    EXPECT_EQ(tap({2}), "2,0 1,0 none");
    EXPECT_EQ(first.m_sBeforeMoveHex, At(2, 0));
    // Tapping a taken place while a unit is picked up exchanges the two.
    EXPECT_EQ(tap({1, 2}), "1,0 2,0 none");
    EXPECT_EQ(tap({1, 1}), "1,0 2,0 none");
}

}  // namespace
