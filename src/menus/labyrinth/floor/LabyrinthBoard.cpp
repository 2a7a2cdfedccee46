/*
 * Turns the current run into a scene: places come from the hexes of a battle map, tiles and way
 * stones are set on those places, and two figures stand for the hero and the boss.
 * MakeStageMapData builds it in a fixed order, land before tiles, tiles before ways and figures,
 * because each step asks for what an earlier one has filled in. From then on Update_MapMove
 * derives light and touch anew from the plan, the marker switch and the tile of the figure. Taps
 * on tiles and on figures both leave through tileTapped.
 */
#include "menus/labyrinth/floor/LabyrinthBoard.h"

#include "battle/camera/BattleView.h"
#include "battle/field/map/MapManager.h"
#include "battle/flow/BattleLoading.h"
#include "battle/flow/InGameManager.h"
#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/InGameMapHurdle.h"
#include "battle/terrain/InGameMapStage.h"
#include "battle/terrain/ItemData_StageItem.h"
#include "data/RowOf.h"
#include "data/hero/DataHero_Costume.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth.h"
#include "data/labyrinth/DataLabyrinth_Labyrinth_efx_curse.h"
#include "engine/board/BoardCollider.h"
#include "engine/board/TextOnBoard.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Figure.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"
#include "framework/elements/UiElements.h"
#include "framework/settings/UserPrefs.h"
#include "framework/time/ServerTime.h"
#include "menus/labyrinth/Labyrinth.h"
#include "menus/labyrinth/floor/LabyrinthTile.h"
#include "menus/shared/Cells.h"
#include "state/hero/HeroCostumeData.h"
#include "state/hero/HeroShowData.h"
#include "state/hero/HeroStore.h"
#include "state/stage/PreLocalStatus.h"

using namespace UtilFunction;

COMPONENT(LabyrinthBoard, Component)
FIELDS(instGameManager, uiStageMap, m_tiles, m_ways, uiTargetPlayer, uiTargetEnemy, m_door, prefabMapStage,
       m_wayStone, remaindCursePanel, areaTopImage_0, areaTopImage_1, textRemaindCurseCount)
NEEDS(instGameManager, uiStageMap, m_tiles, m_ways, uiTargetPlayer, uiTargetEnemy, m_door, prefabMapStage,
      m_wayStone, textRemaindCurseCount);

namespace {

/// The hero of the home screen, without a lent costume whose time is over. Empty when there is none.
Ptr<HeroShowData> WandererOfTheLabyrinth() {
    constexpr int USUAL_HERO = 9201;
    int heroID = UserPrefs::PreGetInt("UserPrefs_LobbyHeroIndex");
    // An index of 0 counts as no choice and becomes the usual hero. An index without a row ends
    // with an empty result instead, and then no figure is shown.
    if (heroID == 0) heroID = USUAL_HERO;
    if (!FindRowOf<DataHero_HeroBase>(heroID)) return {};
    Ptr<HeroShowData> hero = HeroShowData::OfKind(heroID);
    int costumeID = UserPrefs::PreGetInt("UserPrefs_LobbyHeroCostume");
    auto costume = FindRowOf<DataHero_Costume>(costumeID);
    auto lent = UserData::dMyHeroCostumeListDatas->GetDatabyCostumeID(heroID, costumeID);
    // Only a costume whose row has a period limit above 0 can be over: when the player has no
    // record of it, or its ExpireTime lies before now. A costume without a limit is kept even if
    // there is no record.
    bool isOver = costume && costume->excelData.costume_period_limit > 0 &&
                  (!lent || lent->ExpireTime < GetNowGmTimeSecond());
    hero->HeroCostume = isOver ? 0 : costumeID;
    return hero;
}

/// Gives the figure below `holder` that hero's look; hides it when there is none.
void ShowFigureOf(const Ptr<HeroShowData>& hero, Object& holder) {
    Ref<Object> model = hero ? hero->GetHeroPrefab() : nullptr;
    Ref<Figure> look = model ? model->FindIn<Figure>() : nullptr;
    if (look) {
        holder.FindIn<Figure>()->SetName(look->Name());
        holder.FindIn<Animator>()->Rebind();
    }
    // The active state of the holder is the sign that a figure is there: Player() and Boss()
    // return empty once it is hidden here.
    holder.SetActive(look != nullptr);
}

}  // namespace

void LabyrinthBoard::MakeStageMapData() {
    // The land comes first, because AddTile accepts only an index for which ShowLand has stored a
    // place.
    ShowLand();
    plan = FloorPlan::Current();
    dicLobbyHexa.clear();
    Cells::Clear(m_tiles);
    Cells::Clear(m_ways);
    const auto rows = plan.Rows();
    // All tiles are made before the first way. AddWay drops a way when one of its ends has no tile
    // yet, and a row may lead to a tile that comes later in the list.
    for (auto& row : rows) AddTile(row.board_sequence);
    for (auto& row : rows)
        for (int next : {row.nextboard1, row.nextboard2}) AddWay(row.board_sequence, next);
    if (Has(FloorPlan::BOSS_TILE)) m_door->SetPosition(PlaceOf(FloorPlan::BOSS_TILE));
    // This only reports: the rest still runs, with the player's figure hidden and PlaceOf giving
    // the origin for the missing tile.
    if (!Has(plan.Here()))
        LogError(Format("*** Error LabyrinthBoard: map {0} has no tile {1}", plan.run->nLabyrintMapIndex,
                        plan.Here()));

    // A walk that was stopped during its curse leaves the markers hidden, so a new floor switches
    // them on again.
    m_showsMarkers = true;
    // Both figures are shown or hidden before TakeOver, whose Update_MapMove asks Player() and
    // Boss() which tiles are occupied.
    ShowMapEnemy();
    ShowMapPlayer();
    TakeOver(plan.Here());
}

/// The map's numbers are tiles here, so what they would mean in a battle is taken away.
void LabyrinthBoard::ShowLand() {
    PreLocalStatus::g_SelectStageInfo->nStageIndex = BattleLoading::LABYRINTH_FLOOR_MAP;
    // An active manager means that the land stands already. Later floors reuse the places in
    // dicMakeLobbyTile, and only tiles and ways are made anew.
    if (instGameManager->GetObject().ActiveSelf()) return;
    instGameManager->GetObject().SetActive(true);  // builds the land
    // Without a loaded stage no places are stored, and AddTile then reports each row instead of
    // placing it.
    if (!instGameManager->IsMapStageLoad()) return;
    BattleView::SetUp(false);
    uiStageMap->SetPosition(instGameManager->gameMapStage->GetObject().Position() +
                            glm::vec3(0, MapManager::m_MapHexLayer, 0));
    const ItemData_StageItem& map = *instGameManager->gameMapStage->gameStageItem;
    // The tiletype of a hex is read as the index of a tile: a hex with tiletype 7 gives the place
    // of tile 7. Hexes with 0 and decoration give none, and if two hexes bear the same number the
    // later one wins.
    for (auto& hex : map.listMapItemData)
        if (auto& row = hex->excelData; row.tiletype > 0 && hex->mapObjType != eMapObjType::deco)
            dicMakeLobbyTile[row.tiletype] = MapManager::GetMapWorldPos(row.posx, row.posy, 0);
    if (auto land = InGameMapStage::Land()) land->ClearMapHole();
    if (map.mapStageHurdle) SetUI_ActiveSelf(map.mapStageHurdle->mapManager, false);
}

void LabyrinthBoard::AddTile(int index) {
    auto record = plan.tiles->GetData(index);
    // A tile needs both a record and a place. One that lacks either never enters dicLobbyHexa, so
    // Has() denies it, and ways, figures and walks leave it out.
    if (!record || !dicMakeLobbyTile.contains(index))
        return LogError(
            Format("*** Error LabyrinthBoard: tile {0} has no {1}", index, record ? "hex" : "record"));
    Ref<LabyrinthTile> tile = dicLobbyHexa[index] = AddChild(m_tiles, prefabMapStage, true);
    tile->GetObject().SetName(Format("mapBoard_{0:D2}", index));
    tile->GetObject().SetPosition(PlaceOf(index));
    tile->SetType(record->nLabyrinthTileType);
    tile->GetObject().Get<CustomColliderMouse>()->checkEventHandler =
        Safe([this, index] { tileTapped(index); });
}

void LabyrinthBoard::AddWay(int from, int to) {
    if (!Has(from) || !Has(to)) return;
    // Two stones lie close to the middle of the way: between tiles 10 units apart they stand at
    // 4.2 and 5.8.
    for (float share : {0.42f, 0.58f})
        AddChild(m_ways, m_wayStone, true)->SetPosition(glm::mix(PlaceOf(from), PlaceOf(to), share));
}

glm::vec3 LabyrinthBoard::PlaceOf(int tile) const {
    // A lookup with find adds no entry for an unknown tile, which an index operator would do. The
    // origin is returned instead, so callers that must know the difference ask Has() first.
    auto found = dicMakeLobbyTile.find(tile);
    return found == dicMakeLobbyTile.end() ? glm::vec3(0) : found->second;
}

void LabyrinthBoard::ShowMapPlayer() {
    ShowFigureOf(Has(plan.Here()) ? WandererOfTheLabyrinth() : nullptr, *uiTargetPlayer);
}

void LabyrinthBoard::ShowMapEnemy() {
    constexpr int ANY_BOSS = 1;
    auto floor = FindRowOf<DataLabyrinth_Labyrinth>(plan.run->nLabyrinthFloor);
    auto lair = Has(FloorPlan::BOSS_TILE) ? plan.tiles->GetData(FloorPlan::BOSS_TILE) : nullptr;
    Ptr<HeroShowData> boss;
    // A boss is looked for only while the run is unconquered, the floor's curse_itemdrop is not 0
    // and the boss tile is of type BOSS_WAR. Of that stage's enemies the first with nLeader above
    // 0 is taken.
    if (!plan.IsConquered() && floor && floor->excelData.curse_itemdrop != 0 && lair &&
        lair->nLabyrinthTileType == Labyrinth::TileType::BOSS_WAR)
        for (auto& enemy : Labyrinth::EnemiesOf(lair->nStageIndex, lair))
            if (!boss && enemy && enemy->sHeroUnitData->nLeader > 0) boss = enemy;
    auto curse = boss ? FindRowOf<DataLabyrinth_Labyrinth_efx_curse>(boss->HeroID) : nullptr;
    // A boss without a row of its own uses the shared row 1. If that is missing too, curse stays
    // empty and the boss is not shown at all.
    if (boss && !curse) curse = FindRowOf<DataLabyrinth_Labyrinth_efx_curse>(ANY_BOSS);

    ShowFigureOf(curse ? boss : nullptr, *uiTargetEnemy);
    m_curseEffect = curse ? curse->excelData.curse_efx : "";
    // The same figure serves every floor, so the scale is set back to 1 when the row gives none;
    // otherwise the size of the last boss would remain.
    uiTargetEnemy->SetScale(
        glm::vec3(curse && curse->excelData.boss_scale > 0 ? curse->excelData.boss_scale : 1));
    SetUI_ActiveSelf(areaTopImage_0, !curse);
    SetUI_ActiveSelf(areaTopImage_1, curse != nullptr);
    ShowCursesLeft();
}

int LabyrinthBoard::CursesLeft() const {
    auto floor = FindRowOf<DataLabyrinth_Labyrinth>(plan.run->nLabyrinthFloor);
    if (!floor || plan.IsConquered()) return 0;
    // Never negative: a limit of 3 with 5 curses counted gives 0, not -2.
    return std::max(0, floor->excelData.curse_max_cnt - plan.run->nCurseCount);
}

void LabyrinthBoard::ShowCursesLeft() {
    textRemaindCurseCount->text = std::to_string(CursesLeft());
    SetUI_ActiveSelf(remaindCursePanel, CursesLeft() > 0);
}

void LabyrinthBoard::TakeOver(int tile) {
    constexpr glm::vec3 ASIDE{0.5f, 0, 0.5f};
    selectTile = tile;
    uiTargetPlayer->SetPosition(PlaceOf(tile));
    // Near means the boss's group or the one before it: with the boss in group 10, a player in
    // group 9 or 10 makes it step aside by half a unit in x and in z.
    bool isNear = plan.GroupOf(tile) >= plan.GroupOf(FloorPlan::BOSS_TILE) - 1;
    uiTargetEnemy->SetPosition(PlaceOf(FloorPlan::BOSS_TILE) + (isNear ? ASIDE : glm::vec3(0)));
    Update_MapMove();
}

void LabyrinthBoard::ShowMarkers(bool areShown) {
    m_showsMarkers = areShown;
    Update_MapMove();
}

void LabyrinthBoard::Update_MapMove() {
    const std::vector<int> reachable = plan.Reachable();
    // The marker switch takes away only isReachable. While markers are hidden the tiles lose their
    // light and their touch, but what is ahead or occupied still looks so.
    for (auto& [index, tile] : dicLobbyHexa)
        tile->Show(
            {.isReachable = m_showsMarkers && std::ranges::count(reachable, index) > 0,
             .isAhead = plan.IsAhead(index),
             .isOccupied = (index == selectTile && Player()) || (index == FloorPlan::BOSS_TILE && Boss())});

    // Who stands on a tile hides it, and is touched for it.
    for (auto [figure, index] :
         {std::pair(uiTargetPlayer, selectTile), {uiTargetEnemy, FloorPlan::BOSS_TILE}}) {
        // The handler is set anew on each call because the player's figure changes its tile, and
        // an old handler would report the tile it has left.
        figure->Get<CustomColliderMouse>()->checkEventHandler =
            Safe([this, tile = index] { tileTapped(tile); });
        SetUI_Enable(figure->FindIn<BoardCollider>(),
                     m_showsMarkers && std::ranges::count(reachable, index) > 0);
    }
}

Ref<Object> LabyrinthBoard::Player() const {
    return uiTargetPlayer->ActiveSelf() ? uiTargetPlayer : nullptr;
}

Ref<Object> LabyrinthBoard::Boss() const {
    return uiTargetEnemy->ActiveSelf() ? uiTargetEnemy : nullptr;
}
