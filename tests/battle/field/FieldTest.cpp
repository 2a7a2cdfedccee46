/*
 * Builds small battles for the tests without the full game flow: tables, a GameManager, a
 * PlayerManager and a map that is either drawn by hand or loaded as a whole board. Lay and
 * ShowBoard provide the hexes on which Add places its units, so one of them has to come first. Add
 * and Teach then give units simple numbers that a test can reckon with, and OpenTurn brings one of
 * them to the point where a player would choose.
 */
#include "tests/battle/field/FieldTest.h"

#include "battle/camera/InGameCameraControl.h"
#include "battle/field/map/MapRanges.h"
#include "content/pack/MapSource.h"
#include "data/ResManager.h"
#include "data/stage/StageTile.h"
#include "engine/base/Format.h"
#include "engine/objects/SceneText.h"
#include "state/hero/HeroData.h"
#include "util/hero/InstantHero.h"

FieldTest::FieldTest() {
    // The tables are loaded once and shared by the tests that follow, so what Teach writes into
    // them does not vanish with one fixture.
    if (!ResManager::Instance()) Object::Make("Tables")->Add<ResManager>();
    battle = Object::Make("Battle");
    game = battle->Add<GameManager>();
    game->SetGamePlayStatus(GamePlayStutas::Play);
    game->SetGameReadyStatus(GameReadyStatus::Complete);
    units = Object::Make("Units", battle)->Add<PlayerManager>();
}

void FieldTest::Lay(const std::string& drawing) {
    Packing::Faults ignored;  // tests may cut ground off
    Ref<MapManager> map = Object::Make("Map", battle)->Add<MapManager>();
    std::vector<Ptr<const StageTile>> tiles;
    for (auto& hex : Packing::ReadMap(drawing, "", ignored)) {
        auto tile = New<StageTile>();
        auto& row = tile->excelData;
        std::tie(row.posx, row.posy, row.tiletype, row.objecttype, row.objecttype_param) =
            std::tie(hex.posx, hex.posy, hex.tiletype, hex.objecttype, hex.objecttype_param);
        tile->Init_Editor_LoadRow();
        tiles.push_back(tile);
        // Each hex overwrites the size, so the one read last decides it: at posx 8 and posy 6 the
        // map becomes 9 by 7.
        map->m_nMapSizeX = hex.posx + 1;
        map->m_nMapSizeY = hex.posy + 1;
    }
    map->m_sHexObject = Object::MakeApart("Hex");
    map->CreateMap(tiles);
}

void FieldTest::LayOpenGround() {
    std::string drawing;
    for (int row = 0; row < 7; ++row) drawing += ". . . . . . . . .\n";
    Lay(drawing);
}

void FieldTest::ShowBoard(int mapId, int theme) {
    game->m_battle = PreLocalStatus::BattleChoice(100101);
    game->m_battle.choice_MapItemId = mapId;
    game->m_battle.choice_MapTheme = theme;
    SceneTexts::Add(
        "templates/FieldTest",
        {"FieldTest", R"(<template position="0,0,0"><use kit="BattleBoard" name="Board"/></template>)"});
    // The old board goes at once and not at the end of the frame, so there are never two to be
    // found. It is known by the name set below.
    if (Ref<Object> old = battle->FindPath("FieldTest")) old->DestroyNow();
    Templates::Make("FieldTest", battle)->SetName("FieldTest");
    InGameCameraControl::GetInstance()->UpdateCameraSetting(mapId);
    Frames(2);
}

PlayerBase& FieldTest::Add(bool isPlayers, int column, int row) {
    PlayerBase& unit = *Object::Make("Unit", &units->GetObject())->Add<PlayerBase>();
    InstantHero& hero = *unit.m_sInstantHero;
    unit.m_sHeroData = New<HeroData>();
    unit.m_bPlayerTeam = hero.m_bPlayerTeam = isPlayers;
    // Counted before the unit joins the list, so the first of a team gets slot 0 and the next slot
    // 1.
    unit.m_nInitSlot = units->GetLiveHeroCount(isPlayers, false);
    unit.m_bAuto = !isPlayers;
    hero.m_sParentPlayerBase = &unit;
    hero.m_nBasicHP = hero.m_nInitHP = hero.m_nCurHP = 100;
    hero.m_nBasicMoveRange = hero.m_nMoveRange = 2;
    unit.PlaceOn(At(column, row));
    units->m_lPlayers.push_back(&unit);
    // Gives everyone a skill of distance 1 in slot 0; whatever a test teaches later follows from
    // slot 1 on.
    Teach(unit, 1);
    return unit;
}

FieldTest::Skill& FieldTest::Teach(PlayerBase& unit, int distance, int distanceType, SkillType type) {
    // Some row of the real table that the test has not used yet, emptied.
    auto& skill = const_cast<Skill&>(DataHero_SkillBase::Instance()->GetResEnumerator()[m_skills++]);
    // The id is kept through the emptying because units refer to their skills by it.
    const int id = skill.excelData.id;
    skill = Skill();
    skill.excelData.id = id;
    skill.excelData.distance = distance;
    skill.excelData.distance_type = distanceType;
    skill.eSkillType = type;
    unit.m_lSkillData.push_back({.nSkillID = id});
    unit.setSkillSlot(static_cast<int>(unit.m_lSkillData.size()) - 1);
    return skill;
}

void FieldTest::OpenTurn(PlayerBase& unit, int slot) {
    units->m_sCurrentPlayer = &unit;
    // The skill is chosen before the ranges are drawn, as Teach leaves the skill taught last
    // selected.
    unit.setSkillSlot(slot);
    unit.SetPlayerAction(ACT::MOVEHILIGHT);
    MapRanges::DrawMoveHexbyMoveRange(&unit, unit.m_sInstantHero->GetMoveRange(), false);
}

// Gives "4,2 5,2" for two hexes, "none" for an empty reference and an empty text for an empty
// list.
std::string FieldTest::Names(const Hexes& hexes) {
    std::string names;
    for (auto& hex : hexes)
        names += (names.empty() ? "" : " ") + (hex ? Format("{0},{1}", hex->Column(), hex->Row()) : "none");
    return names;
}

// Takes the flag as a pointer to a member, so one function serves every bool of a hex. It strikes
// out of a copy and leaves the map's own list whole.
std::string FieldTest::Marked(bool Hex::* flag) {
    Hexes marked = MapManager::GetInstance()->AllHexes();
    std::erase_if(marked, [&](auto& hex) { return !((*hex).*flag); });
    return Names(marked);
}
