/*
 * Tests the battle board as a player meets it: simulated fingers and wheel go in through Input,
 * and the checks read the hexes, units, marks and camera that result. The MapLand tests need no
 * board and check the cells, outline and drawing reader of a map directly. The BattleBoard tests
 * first call ShowBoard, then usually put units on it with Add and open a turn with OpenTurn before
 * they touch anything. Touch places are worked out from world positions through the current
 * camera, so they hold only until the camera moves. Time passes only through Frames and Seconds,
 * which give input, fades and camera moves their chance to act.
 */
#include <filesystem>

#include "battle/camera/InGameCamera.h"
#include "battle/camera/InGameCameraControl.h"
#include "battle/camera/ZP_Test_FlotFallow.h"
#include "battle/field/HudCues.h"
#include "battle/field/MapCues.h"
#include "battle/terrain/HexTap.h"
#include "battle/terrain/HudCover.h"
#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/InGameMapStage.h"
#include "battle/terrain/ItemData_StageItem.h"
#include "battle/terrain/MapCells.h"
#include "battle/terrain/MapOutline.h"
#include "content/pack/Files.h"
#include "content/pack/MapSource.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/board/BoardCamera.h"
#include "engine/board/BoardLight.h"
#include "engine/board/PictureOnBoard.h"
#include "engine/motion/Figure.h"
#include "engine/objects/SceneText.h"
#include "engine/screen/Screens.h"
#include "engine/screen/input/Input.h"
#include "tests/battle/field/FieldTest.h"
#include "util/hero/InstantHero.h"

namespace {

// Adds fingers, dressed units and a count of marks to FieldTest. Nearly all its helpers reach for
// the camera or the board, so ShowBoard has to run before them.
class BattleBoard : public FieldTest {
protected:
    static InGameCameraControl& View() { return *InGameCameraControl::GetInstance(); }
    // The answer depends on where the camera stands now. Ask again after a pan or zoom, as the
    // drag test does to measure how far the ground has moved.
    static glm::vec2 PixelsOf(int column, int row) {
        return View().camera->ToScreen(At(column, row)->WorldPosition());
    }

    void Finger(InputEvent::Kind kind, glm::vec2 at, int finger = 0) {
        Input::Add({.kind = kind, .finger = finger, .x = at.x, .y = at.y});
    }
    // Moves in eight steps of 0.125, a share that floats hold exactly, so the last step lands on
    // the full distance. A frame runs before each move, so the finger is seen travelling and not
    // jumping. With a distance of zero the same path is a tap, since the finger goes up where it
    // went down. The two frames at the end let the board react before the test checks anything.
    void Swipe(glm::vec2 from, glm::vec2 by) {
        Finger(InputEvent::TOUCH_DOWN, from);
        for (float share = 0.125f; share <= 1; share += 0.125f) {
            Frames();
            Finger(InputEvent::TOUCH_MOVE, from + by * share);
        }
        Finger(InputEvent::TOUCH_UP, from + by);
        Frames(2);
    }
    void TapHex(int column, int row) { Swipe(PixelsOf(column, row), {0, 0}); }

    /// As large as `scale`, and seen from the next frame on.
    void Dress(PlayerBase& unit, const std::string& figure, float scale = 1) {
        // The text is registered anew at each call because the figure's name is written into it.
        SceneTexts::Add("templates/Dressed",
                        {"Dressed", R"(<template position="0,0,0"><use kit="UnitModel" figure=")" + figure +
                                        R"("/></template>)"});
        // Units are made under the battle, not under the board, so they are moved there to be
        // placed along with it. Without ShowBoard there is no Board to find.
        units->GetObject().SetParent(Find("Board"));
        Templates::Make("Dressed", &unit.GetObject());
        unit.GetObject().SetScale(glm::vec3(scale));
    }
    /// Just right of the middle of its head: over the field behind it on that side.
    glm::vec2 HeadOf(PlayerBase& unit) {
        // A new figure or scale shows only from the next frame on, so frames run before the place
        // is measured.
        Frames(2);
        // Goes up along the camera's own upward axis, not the world's, so the point rises straight
        // up on the screen however the camera is tilted. The height grows with the unit: 1.1 at
        // scale 1, 2.2 at scale 2.
        const glm::vec3 feet = unit.GetObject().WorldPosition(),
                        up = View().camera->Rotation() * glm::vec3(0, 1, 0);
        return View().camera->ToScreen(feet + up * 1.1f * unit.GetObject().Scale().y) + glm::vec2(6, 0);
    }
    void TapHead(PlayerBase& unit) { Swipe(HeadOf(unit), {0, 0}); }

    // Matches the beginning of the name, so numbered or otherwise extended names count too. Marks
    // that exist but are switched off do not count.
    int MarksShown(const std::string& name) {
        return static_cast<int>(std::ranges::count_if(Find("Overlay")->Children(), [&](Object* mark) {
            return mark->ActiveSelf() && mark->Name().starts_with(name);
        }));
    }
};

// The rows are written as they look, top row first, while y counts from the bottom: of four
// strings the first becomes y 3 and the last y 0. The width is fixed at 9, which leaves room to
// the right of short rows for cells that Complete adds.
MapCells CellsOf(std::initializer_list<std::string_view> rows) {
    MapCells cells(9, static_cast<int>(rows.size()));
    int y = static_cast<int>(rows.size());
    for (std::string_view row : rows)
        for (int x = 0, at = --y; x < std::ssize(row); ++x) cells.Set(x, at, row[x] == 'x');
    return cells;
}

TEST(MapLand, OddRowsGrowAndOnlyEnclosedGapsAreFilled) {
    // From the bottom, row 1 is "xxx..x". Its runs end at columns 2 and 5, so they grow into 3 and
    // 6, and column 4 stays empty between them. The hole at 1,2 has land all round and is filled,
    // while 1,0 lies open at the lower edge.
    MapCells cells = CellsOf({"xxx", "x.x", "xxx..x", "x"});
    cells.Complete();
    EXPECT_EQ(cells.At(3, 1), MapCells::EXTENSION);
    EXPECT_EQ(cells.At(6, 1), MapCells::EXTENSION);
    EXPECT_EQ(cells.At(1, 2), MapCells::FILLED_GAP);
    EXPECT_EQ(cells.At(4, 1), MapCells::EMPTY);
    EXPECT_EQ(cells.At(1, 0), MapCells::EMPTY);
}

TEST(MapLand, SidesGoRoundASquareAndCutItsCorners) {
    using enum eSidePlan;
    using Sides = std::vector<MapSide>;
    // After the direction come column, row and length. North {0, 2, 3} starts at column 0 of the
    // top row and runs over three cells.
    EXPECT_EQ(FindMapSides(CellsOf({"xxx", "xxx", "xxx"})),
              (Sides{{North, 0, 2, 3}, {South, 0, 0, 3}, {West, 0, 0, 3}, {East, 2, 0, 3}}));
    // With the corners cut, the straight sides shrink: South {1, 0, 4} covers columns 1 to 4 of
    // the bottom row, and West {0, 1, 2} only rows 1 and 2. The slanting sides fill the places
    // between.
    EXPECT_EQ(FindMapSides(CellsOf({"..xx..", ".xxxx.", "xxxxxx", "xxxxxx", ".xxxx."})),
              (Sides{{NW, 1, 3, 2},
                     {North, 2, 4, 2},
                     {NE, 4, 3, 2},
                     {SE, 5, 0, 1},
                     {South, 1, 0, 4},
                     {SW, 0, 0, 1},
                     {West, 0, 1, 2},
                     {East, 5, 1, 2}}));
}

TEST(MapLand, MistakesInADrawingAreNamedWithTheirLine) {
    const std::pair<const char*, const char*> cases[] = {
        {"# a comment\n. x", "map:2: there is no sign x"},
        {"P1 . P1", "map:1: P1 stands twice"},
        {". .\n. .", "map:1: every second row is indented, and the last line is not"},
        {" ~ .\n. ~", "map:1: nobody can walk to the ground in column 1"}};
    for (auto [drawing, fault] : cases) {
        Packing::Faults faults;
        Packing::ReadMap(drawing, "map", faults);
        EXPECT_EQ(faults.Lines(), std::vector<std::string>{fault});
    }
}

TEST_F(BattleBoard, EveryMapStandsInViewWithAllStartingPlaces) {
    constexpr int FIRST_LOBBY = 1400;
    int theme = 0;
    for (auto& file : Packing::FilesIn("content/maps")) {
        const int map = std::stoi(std::filesystem::path(file).filename());
        SCOPED_TRACE(file);
        // Goes through themes 1 to 6 again and again, so that the maps together show them all
        // without building each map six times.
        ShowBoard(map, theme++ % 6 + 1);
        Capture();
        // Takes the messages out while comparing them, so that one map's complaints are not
        // counted against the next.
        EXPECT_EQ(std::exchange(log, {}), std::vector<std::string>());
        // Maps numbered from 1400 on only have to appear without a message; the starting places
        // and the view are checked for the others alone.
        if (map >= FIRST_LOBBY) continue;
        const MapManager& grid = *MapManager::GetInstance();
        EXPECT_EQ(grid.m_nMyTeamRespawnTotalCount, 9);
        EXPECT_EQ(grid.m_nOtherTeamRespawnTotalCount, 9);
        // Asks with a number beyond the nine places counted above: a hex must be found even then.
        EXPECT_TRUE(grid.getUnitRespownHex(false, 10));
        for (auto& hex : grid.AllHexes())
            EXPECT_FALSE(hex->IsWalkable() && View().CheckOutScreen(hex->WorldPosition())) << Names({hex});
    }
}

TEST_F(BattleBoard, ANarrowWindowShowsTheWholeField) {
    Screens::SetSize({1024, 768});
    ShowBoard(101, 1);
    for (auto& hex : MapManager::GetInstance()->AllHexes())
        EXPECT_FALSE(hex->IsWalkable() && View().CheckOutScreen(hex->WorldPosition())) << Names({hex});
}

// Goes through thirteen maps in three window shapes, from 4:3 up to 2.4:1, with four skill cards
// on the screen. ADragPansWithinTheLimitsAndOrdersNothing shows that the fourth card covers ground
// which three leave free.
TEST_F(BattleBoard, NoHexLiesUnderTheControls) {
    constexpr int FIRST_MAP = 101, LAST_MAP = 113, SKILL_CARDS = 4;
    g_HudCover->skillCards = SKILL_CARDS;
    for (glm::vec2 window : {glm::vec2(1138, 640), glm::vec2(1024, 768), glm::vec2(1536, 640)}) {
        Screens::SetSize(window);
        for (int map = FIRST_MAP; map <= LAST_MAP; ++map) {
            ShowBoard(map, 1);
            const Rect view = View().camera->Pixels();
            for (auto& hex : MapManager::GetInstance()->AllHexes()) {
                // AllowsTap takes shares of the camera's picture, not pixels, so the picture's
                // corner is taken off first and the rest divided by its size. The middle of the
                // picture becomes 0.5, 0.5.
                glm::vec2 at = (View().camera->ToScreen(hex->WorldPosition()) - view.min) / view.Size();
                EXPECT_FALSE(hex->IsWalkable() && !g_HudCover->AllowsTap(at))
                    << window.x << " wide, " << map << ": " << Names({hex});
            }
        }
    }
}

TEST_F(BattleBoard, BanksStandOnlyTowardsDryGround) {
    ShowBoard(101, 1);
    // The holes at 04_05 and 05_05 lie side by side and share an edge. Neither shows a bank there,
    // while the outer left edge of the first one does.
    EXPECT_TRUE(IsShown("MapHole_Water_04_05/Left"));
    EXPECT_FALSE(IsShown("MapHole_Water_04_05/Right"));
    EXPECT_FALSE(IsShown("MapHole_Water_05_05/Left"));
    InGameMapStage::Land()->ClearMapHole();
    EXPECT_FALSE(IsShown("MapHole_Water_04_05"));
}

TEST_F(BattleBoard, AFurtherRoundReplacesTheMap) {
    ShowBoard(105, 1);
    // A Ref turns false once its object is destroyed, which is how the check below sees that the
    // old hexes are really gone and not just hidden.
    Ref<Hex> old = At(3, 3);
    game->m_battle = PreLocalStatus::BattleChoice(100110);
    game->m_nCurrentRoundStage = 2;
    InGameMapStage::GetInstance()->FindMapStage(true);
    EXPECT_FALSE(old);
    // The expected map and theme come from the table row of round 2, so the test holds when that
    // row is changed.
    auto round = DataStage_Roundgroup::Instance()->GetResource(100110, 2);
    EXPECT_TRUE(IsShown(Format("MapBlock_{0}_{1}", round->excelData.map_id, round->excelData.map_theme)));
    EXPECT_EQ(battle->FindAllIn<MapManager>().size(), 1u);
}

TEST_F(BattleBoard, AScreenReadsAMapWithoutBuildingItAlsoBesideABattle) {
    ShowBoard(105, 1);
    Ref<ItemData_StageItem> plan = Object::Make("Screen")->Add<ItemData_StageItem>();
    plan->stageIndex = 100101;
    // Another map than the 105 on the board, so a reader that took its data from the standing
    // battle would be found out.
    plan->stageMapId = 110;
    Frames();
    plan->FindStageData(false);
    EXPECT_EQ(plan->GetResource(3, 2)->mapObjType, eMapObjType::player);
    EXPECT_EQ(plan->GetResource(3, 2)->slotnumber, 1);
    EXPECT_EQ(plan->GetObject().ChildCount(), 0);

    // There is no such map. The list has to become empty and not keep what was read from map 110,
    // and a message has to be logged.
    plan->stageMapId = 9999;
    plan->FindStageData(false);
    EXPECT_TRUE(plan->listMapItemData.empty());
    EXPECT_FALSE(std::exchange(log, {}).empty());
}

// The first tap on an enemy in reach only aims, a tap on another one moves the aim, and a second
// tap on the same one strikes. A tap on an enemy out of reach asks for information about him
// instead.
TEST_F(BattleBoard, TapsAimChangeTheirMindAndStrike) {
    ShowBoard(101, 1);
    PlayerBase &hero = Add(true, 4, 2), &near = Add(false, 5, 2), &other = Add(false, 4, 3),
               &far = Add(false, 9, 2);
    OpenTurn(hero);
    EXPECT_EQ(MarksShown("HexMark_Move"), std::ssize(MapManager::GetInstance()->m_lMoveAbleHexs));
    // The two enemies beside the hero are in reach; the one at 9,2 is too far even after a walk of
    // two hexes.
    EXPECT_EQ(MarksShown("HexMark_AtkRange"), 2);

    TapHex(9, 2);
    EXPECT_EQ(far.m_nInfoClickCount, 1);
    TapHex(5, 2);
    EXPECT_EQ(hero.m_sReadyAttackData.sTargetPlayer, &near);
    EXPECT_EQ(MarksShown("HexMark_AtkTarget"), 1);
    TapHex(4, 3);
    EXPECT_EQ(hero.m_sAct, ACT::ATTACKHILIGHT);
    EXPECT_EQ(MarksShown("HexMark_AtkTarget"), 1);
    EXPECT_FALSE(units->m_sDefenderPlayer);
    TapHex(4, 3);
    EXPECT_EQ(units->m_sDefenderPlayer, &other);
}

TEST_F(BattleBoard, ARangeComesInSoftlyWhileTheGameStandsAndStaysWhenDrawnAnew) {
    ShowBoard(101, 1);
    PlayerBase& hero = Add(true, 4, 2);
    auto opacityNextFrame = [&] {
        Frames();
        return Get<PictureOnBoard>("HexMark_Move")->opacity;
    };
    // With the game's time at a standstill, the fade can only finish if it runs on a clock of its
    // own.
    Clock::SetTimeScale(0);
    OpenTurn(hero);
    EXPECT_LT(opacityNextFrame(), 0.1f);
    Seconds(0.5f);
    EXPECT_EQ(opacityNextFrame(), 1);
    // Drawing the same range again must not start the fade from zero, or the marks would flicker
    // at every change.
    OpenTurn(hero);
    EXPECT_EQ(opacityNextFrame(), 1);
}

TEST_F(BattleBoard, WhoCannotBeChosenIsToldApartByTheSkill) {
    ShowBoard(101, 1);
    PlayerBase& hero = Add(true, 4, 2);
    Add(true, 3, 2);
    Add(false, 5, 2);
    Add(true, 9, 3);
    Add(false, 9, 2);
    // Add has already taught each unit a blow in slot 0, so the heal lands in slot 1 and the buff
    // in slot 2, as the constants below expect.
    Teach(hero, 1, 1, SkillType::Heal);
    Teach(hero, 0, 0, SkillType::Buff);
    std::string said;
    g_Hud->DrawUnitMessage.Add([&](Ref<PlayerBase>, const std::string& words) { said = words; });
    constexpr int BLOW = 0, HEAL = 1, SHIELD_FOR_HIMSELF = 2;
    // The side is judged before the distance: the mate at 9,3 is far away, yet the blow is
    // answered with "On your side". "Out of reach" is left for those whom the skill could
    // otherwise choose.
    struct {
        int skill, column, row;
        const char* words;
    } const cases[] = {{BLOW, 3, 2, "On your side"},
                       {BLOW, 9, 2, "Out of reach"},
                       {BLOW, 9, 3, "On your side"},
                       {HEAL, 5, 2, "Not with this skill"},
                       {HEAL, 9, 3, "Out of reach"},
                       {HEAL, 9, 2, "Not with this skill"},
                       {SHIELD_FOR_HIMSELF, 3, 2, "Not with this skill"}};
    for (auto& one : cases) {
        SCOPED_TRACE(Format("{0}: {1},{2}", one.skill, one.column, one.row));
        // The last two cases expect the same words, so without this the last one would pass even
        // if nothing were said.
        said.clear();
        OpenTurn(hero, one.skill);
        TapHex(one.column, one.row);
        EXPECT_EQ(said, one.words);
    }
}

TEST_F(BattleBoard, ATouchOnAHeadMeansWhoseItIsIfHeCanBeChosen) {
    ShowBoard(101, 1);
    PlayerBase &hero = Add(true, 4, 2), &mate = Add(true, 3, 4), &enemy = Add(false, 5, 2);
    for (PlayerBase* unit : {&hero, &mate, &enemy}) Dress(*unit, "Knight");
    Teach(hero, 3, 1, SkillType::Heal);
    // Earlier taps leave a target, a way and perhaps another place behind. All three are put back
    // first, so that an empty target means that this tap chose nobody.
    auto targetAfter = [&](int skill, const std::function<void()>& tap) {
        hero.PlaceOn(At(4, 2));
        hero.m_sReadyAttackData = {};
        hero.m_lMoveHexs.clear();
        OpenTurn(hero, skill);
        tap();
        return hero.m_sReadyAttackData.sTargetPlayer;
    };
    OpenTurn(hero);
    ASSERT_TRUE(At(5, 3)->m_bMovable) << "it lies under the enemy's head";
    EXPECT_EQ(targetAfter(0, [&] { TapHead(enemy); }), &enemy);
    // The enemy's head hangs over part of this hex, but its middle still belongs to the ground, so
    // the hero gets a way and no target.
    EXPECT_FALSE(targetAfter(0, [&] { TapHex(5, 3); }));
    EXPECT_EQ(Names(hero.m_lMoveHexs), "4,3 5,3") << "its middle is free";
    EXPECT_EQ(targetAfter(1, [&] { TapHead(mate); }), &mate);
    EXPECT_FALSE(targetAfter(1, [&] { TapHead(enemy); })) << "nobody heals him";

    // Now both the field and the head before it have an enemy to offer, and each touch has to find
    // its own.
    PlayerBase& behind = Add(false, 5, 3);
    Dress(behind, "Knight");
    EXPECT_EQ(targetAfter(0, [&] { TapHex(5, 3); }), &behind);
    EXPECT_EQ(targetAfter(0, [&] { TapHead(enemy); }), &enemy);
}

TEST_F(BattleBoard, EveryFreeFieldBehindSomebodyKeepsAPartThatCanBeTouched) {
    ShowBoard(101, 1);
    PlayerBase &hero = Add(true, 3, 2), &enemy = Add(false, 5, 2);
    hero.m_sInstantHero->m_nMoveRange = 9;
    // Lands in slot 1 with a reach of 9, so the enemy can be chosen throughout and his figure
    // competes with the ground for every touch.
    Teach(hero, 9, 1);
    Dress(enemy, "Knight");
    constexpr int NEARLY_ALL = 20, ENOUGH = 2;  // of 25 points
    const std::tuple<const char*, float, int> cases[] = {{"Knight", 1.f, NEARLY_ALL},
                                                         {"Troll", 1.6f, ENOUGH},
                                                         {"FireDragon", 1.25f, ENOUGH},
                                                         {"Yeti", 2.f, ENOUGH},
                                                         {"SeaSerpent", 2.4f, ENOUGH}};
    for (auto [figure, scale, least] : cases) {
        SCOPED_TRACE(figure);
        enemy.GetObject().FindIn<Figure>()->SetName(figure);
        enemy.GetObject().SetScale(glm::vec3(scale));
        OpenTurn(hero, 1);
        glm::vec2 chest = HeadOf(enemy);
        EXPECT_EQ(HexTap::MeantAt(chest), enemy.m_sCurHex);
        // Tries the middle of each hex and twelve directions at two distances, 1 + 2 * 12 = 25
        // points. Row 3 lies right behind the enemy and needs only 2 of them; row 4 is further off
        // and has to keep 20 behind a knight.
        for (auto [column, row] : {std::pair(4, 3), {5, 3}, {4, 4}, {5, 4}, {6, 4}}) {
            ASSERT_TRUE(At(column, row)->m_bMovable);
            int its = HexTap::MeantAt(PixelsOf(column, row)) == At(column, row);
            for (float way : {0.4f, 0.8f})
                for (float angle = 0; angle < 360; angle += 30) {
                    const glm::vec3 side{std::cos(glm::radians(angle)), 0, std::sin(glm::radians(angle))};
                    const glm::vec3 place = At(column, row)->WorldPosition() + way * side;
                    its += HexTap::MeantAt(View().camera->ToScreen(place)) == At(column, row);
                }
            EXPECT_GE(its, row == 4 ? least : ENOUGH) << column << "," << row;
        }
    }
}

TEST_F(BattleBoard, ATouchOnABigUnitMeansItsNearestField) {
    ShowBoard(101, 1);
    PlayerBase &hero = Add(true, 4, 2), &boss = Add(false, 6, 2), &part = Add(false, 6, 3);
    // The two units act as one big enemy: the figure belongs to the boss, while the part holds the
    // field behind him and points to him as its parent.
    boss.m_sInstantHero->m_bigHero = part.m_sInstantHero->m_bigHeroDummy = true;
    part.m_sInstantHero->m_sParentBossRaid = &boss;
    Dress(boss, "FireDragon", 2.2f);
    OpenTurn(hero);
    // The head of so large a figure appears over the field behind, so the touch means the part
    // there and not the boss at his feet.
    TapHead(boss);
    EXPECT_EQ(hero.m_sReadyAttackData.sTargetPlayer, &part);
    OpenTurn(hero);
    TapHex(6, 2);
    EXPECT_EQ(hero.m_sReadyAttackData.sTargetPlayer, &boss);
}

TEST_F(BattleBoard, TapsWalkGoForAFarTargetAndPass) {
    ShowBoard(101, 1);
    PlayerBase &hero = Add(true, 3, 2), &enemy = Add(false, 6, 2);
    OpenTurn(hero);
    TapHex(6, 2);
    // The enemy is three hexes away and the skill reaches one, so the hero walks two and keeps the
    // enemy as his target for the arrival.
    EXPECT_EQ(Names(hero.m_lMoveHexs), "4,2 5,2");
    EXPECT_EQ(hero.m_sReadyAttackData.sTargetPlayer, &enemy);
    TapHex(3, 2);
    EXPECT_EQ(hero.m_sAct, ACT::MOVEING) << "no orders on the way";

    OpenTurn(hero);
    TapHex(2, 2);
    EXPECT_EQ(Names(hero.m_lMoveHexs), "2,2");

    hero.PlaceOn(At(3, 2));
    OpenTurn(hero);
    // The same tap on his own hex is tried twice: while touch is locked it does nothing, and once
    // play goes on it passes the turn.
    game->SetGamePlayStatus(GamePlayStutas::NoTouch);
    TapHex(3, 2);
    EXPECT_EQ(hero.m_sAct, ACT::MOVEHILIGHT);
    game->SetGamePlayStatus(GamePlayStutas::Play);
    TapHex(3, 2);
    EXPECT_EQ(hero.m_sAct, ACT::PASS);
}

TEST_F(BattleBoard, InAutomaticPlayATapMarksOneEnemy) {
    ShowBoard(101, 1);
    PlayerBase &first = Add(false, 5, 2), &second = Add(false, 6, 2);
    game->m_bAuto = true;
    // Gives back the state of both enemies, so one comparison shows the mark arriving on one and
    // leaving the other. A tap on the marked enemy takes the mark away.
    auto marksAfter = [&](int column) {
        TapHex(column, 2);
        return std::pair(first.m_nTargetPoint > 0, second.m_nTargetPoint > 0);
    };
    EXPECT_EQ(marksAfter(5), std::pair(true, false));
    EXPECT_EQ(marksAfter(6), std::pair(false, true));
    EXPECT_EQ(marksAfter(6), std::pair(false, false));
    Dress(first, "Knight");
    TapHead(first);
    EXPECT_GT(first.m_nTargetPoint, 0);
}

TEST_F(BattleBoard, ADragPansWithinTheLimitsAndOrdersNothing) {
    ShowBoard(101, 1);
    PlayerBase& hero = Add(true, 5, 2);
    OpenTurn(hero);
    const glm::vec2 before = PixelsOf(5, 2);
    // A drag of 160 pixels may move the ground by 100 to 160, since the finger has to travel a
    // little before a tap becomes a drag and perspective does the rest.
    Swipe(before, {160, 0});
    EXPECT_NEAR(PixelsOf(5, 2).x - before.x, 130, 30) << "the ground stays about under the finger";
    EXPECT_EQ(hero.m_sAct, ACT::MOVEHILIGHT);
    EXPECT_FALSE(game->m_bIsScroll);
    // Far more than the board allows, so the camera ends exactly at its limit. The drags below
    // start from there and can only move it away.
    Swipe({300, 300}, {700, 0});
    EXPECT_EQ(View().GetMoveAndZoomCamera().x, View().MinScroll.x);

    g_HudCover->skillCards = 4;
    // Where the finger goes down decides: this spot lies under the fourth card, so the drag is not
    // the board's. With three cards the same drag pans.
    Swipe({800, 60}, {-400, 0});
    EXPECT_EQ(View().GetMoveAndZoomCamera().x, View().MinScroll.x) << "it began on the skills";
    g_HudCover->skillCards = 3;
    Swipe({800, 60}, {-400, 0});
    EXPECT_GT(View().GetMoveAndZoomCamera().x, View().MinScroll.x);
}

TEST_F(BattleBoard, WheelAndPinchZoomWithinTheLimits) {
    ShowBoard(101, 1);
    EXPECT_EQ(View().getDiffZ(), 1);
    Input::Add({.kind = InputEvent::WHEEL, .y = 20});
    Seconds(2);
    EXPECT_EQ(View().GetMoveAndZoomCamera().z, View().MaxScroll.z);
    EXPECT_GT(View().getDiffZ(), 1.3f);

    // Two fingers start at x 160 and 960 and close in by 8 pixels each per frame until they stand
    // at 472 and 648. That is more than enough to zoom out from the nearest view to the furthest.
    for (int step = 0; step < 40; ++step) {
        for (int finger : {0, 1})
            Finger(step ? InputEvent::TOUCH_MOVE : InputEvent::TOUCH_DOWN,
                   {560 + (finger * 2 - 1) * (400 - step * 8), 300}, finger);
        Frames();
    }
    Seconds(2);
    EXPECT_EQ(View().GetMoveAndZoomCamera().z, View().MinScroll.z);
}

TEST_F(BattleBoard, TheCameraFetchesAUnitThatIsOutOfView) {
    ShowBoard(101, 1);
    const glm::vec3 place = At(9, 2)->WorldPosition();
    View().SetTargetCamera(place, 2, false);
    Seconds(1);
    EXPECT_EQ(View().GetObject().WorldPosition().x, 0) << "only in automatic play";

    // Zooms in at the middle to push the place out of view; the assertion makes sure that there is
    // something to fetch.
    View().SetMoveAndZoomCamera({0, 0, -16});
    ASSERT_TRUE(View().CheckOutScreen(place));
    View().SetTargetCamera(place, 4, true);
    Seconds(3);
    EXPECT_FALSE(View().CheckOutScreen(place));
    EXPECT_FALSE(View().IsFollowing());
}

TEST_F(BattleBoard, AnOverviewReturnsToThePlayersView) {
    ShowBoard(101, 1);
    // An odd place and zoom, compared exactly afterwards, so that returning to some default view
    // would not pass.
    View().SetMoveAndZoomCamera({3, 1, -18});
    View().InGameUnitInfoStatus(true, 101);
    Seconds(0.5f);
    EXPECT_EQ(View().GetMoveAndZoomCamera(), glm::vec3(0, 0, View().MinScroll.z));
    View().InGameUnitInfoStatus(false, 101);
    Seconds(0.5f);
    EXPECT_EQ(View().GetMoveAndZoomCamera(), glm::vec3(3, 1, -18));
}

TEST_F(BattleBoard, TheLastDeathIsSeenCloseAlsoAfterAPan) {
    ShowBoard(101, 1);
    View().Scroll(-5, 2);
    View().SetDeadTargetCamera(At(8, 2)->WorldPosition());
    // A second call must not pull the camera away from the first place, which has to stand at 569,
    // half of a window 1138 wide. The distance to the next hex then proves that the view is close.
    View().SetDeadTargetCamera(At(1, 2)->WorldPosition());
    Seconds(0.5f);
    EXPECT_NEAR(PixelsOf(8, 2).x, 569, 1);
    EXPECT_GT(PixelsOf(9, 2).x - PixelsOf(8, 2).x, 170);
    EXPECT_EQ(game->GetGamePlayerStatus(), GamePlayStutas::NoTouch);
}

TEST_F(BattleBoard, CutScenesGiveBackCameraAndLightAlsoInARow) {
    ShowBoard(101, 2);
    PlayerBase& hero = Add(true, 3, 2);
    const BoardLight& light = *InGameMapStage::Land()->gameEnvLight;
    // A copy, because the light itself is dimmed and brought back below.
    const Color day = light.color;
    for (int scene = 0; scene < 2; ++scene) {
        View().PlayCutScene(&hero, "CutScene_PushIn", true, true, 0.5f);
        Seconds(0.2f);
        EXPECT_TRUE(IsShown("ZP_SkillCamera"));
        EXPECT_FALSE(View().camera->IsEnabled());
        EXPECT_EQ(Clock::TimeScale(), 0.5f);
        View().PlayCutScene({}, "", false);
        // Checked right after the scene ends, while the light is still returning: already above
        // half, not yet full. Only 0.1 seconds later the next scene starts, so the second round
        // must not take the dimmed light for the normal one.
        EXPECT_LT(light.color.r, day.r);
        EXPECT_GT(light.color.r, day.r / 2) << "the land comes back black";
        Clock::SetTimeScale(1);
        Seconds(0.1f);
    }
    Seconds(1);
    EXPECT_FALSE(IsShown("ZP_SkillCamera"));
    EXPECT_TRUE(View().camera->IsEnabled());
    EXPECT_NEAR(light.color.g, day.g, 0.001f);
    EXPECT_EQ(game->GetGamePlayerStatus(), GamePlayStutas::Play);

    View().PlayCutScene(&hero, "", true);
    EXPECT_TRUE(View().camera->IsEnabled()) << "without a second camera the first one stays";
}

}  // namespace
