/*
 * Builds the land of one stage from its tile records and its theme. The records first become a
 * grid of cells, and the builders for scenery, water, grass and ground then walk the covered cells
 * of that grid. Ground, water and side pieces hang below an object scaled so that one unit is one
 * cell; scenery and grass hang below a second object and are placed in map units. Make_MapBlock
 * must have got past its checks before FarEdge is asked, because it creates the scaled object and
 * finds the last row.
 */
#include "battle/terrain/InGameMapBlock.h"

#include "battle/field/OverlayManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/terrain/InGameMapHurdle.h"
#include "battle/terrain/InGameMapStage.h"
#include "battle/terrain/ItemData_StageItem.h"
#include "battle/terrain/MapCells.h"
#include "battle/terrain/MapSidePieces.h"
#include "battle/terrain/TerrainLook.h"
#include "battle/terrain/UnitMapHole.h"
#include "data/ResManager.h"
#include "data/stage/DataStage_Roundgroup.h"
#include "engine/board/Board.h"
#include "engine/board/BoardLight.h"
#include "engine/motion/Animator.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(InGameMapBlock, Component);

// The place is in the container's own units, so callers must pass cells or map units to suit the
// parent. The cell goes into the name with two digits: column 3, row 12 ends in "_03_12".
static Ref<Object> AddOnCell(Object& container, const Ref<Object>& original, glm::ivec2 cell,
                             glm::vec3 place) {
    Ref<Object> copy = UtilFunction::AddChild(&container, original, true);
    copy->SetName(Format("{0}_{1:D2}_{2:D2}", original->Name(), cell.x, cell.y));
    copy->SetPosition(place);
    return copy;
}

void InGameMapBlock::ClearObjects() {
    UtilFunction::DestroyChild(&GetObject(), true);
}

void InGameMapBlock::ClearMapHole() {
    UtilFunction::DestroyChild(objMapHoleTile, true);
}

// Cells are centred on whole numbers, so the land ends half a cell beyond the last row: with 9 as
// the last row, at 9.5 before the conversion to the world.
float InGameMapBlock::FarEdge() const {
    return (transMapScale->ToWorld() * glm::vec4(0, 0, static_cast<float>(m_lastRow) + 0.5f, 1)).z;
}

// Both checks come before anything is cleared, so a stage without an item or a theme leaves the
// former land standing. After them the order matters: the scaled object must exist before the
// scenery, which reads its scale, and before the water and ground, which are its children.
void InGameMapBlock::Make_MapBlock(const InGameMapHurdle& mapStageHurdle) {
    gameStageItem = mapStageHurdle.gameStageItem;
    if (!gameStageItem)
        return UtilFunction::LogError("*** Error InGameMapBlock::Make_MapBlock() #1, stageIndex=null");
    const auto theme = gameStageItem->tableMapTheme;
    if (!theme)
        return UtilFunction::LogError(Format("*** Error InGameMapBlock::Make_MapBlock() #2, stageIndex={0}",
                                             gameStageItem->stageIndex));
    ClearObjects();
    Board::SetAmbientLight(theme->mapAmbientColor);
    if (auto marks = OverlayManager::GetInstance()) marks->Init(theme->excelData.map_tile);

    transMapScale = Object::Make("MapBlockScale", &GetObject());
    transMapScale->SetScale(MapManager::GetMapWorldPosTheme(1, 1, 1));
    Ref<Object> world = Object::Make("MapBlockWorld", &GetObject());
    const MapCells cells = ReadCells(mapStageHurdle.nMapSizeX, mapStageHurdle.nMapSizeY);
    MakeScenery(cells, *world);
    MakeMapHole(cells);
    MakeMapGrass(cells, *world);
    if (theme->listMapSideC.empty()) return;  // its plain is all the ground there is
    MakeGround(cells);
    MakeMapSidePieces(cells, *theme, *transMapScale);
}

MapCells InGameMapBlock::ReadCells(int columns, int rows) const {
    MapCells cells(columns, rows);
    for (auto& tile : gameStageItem->listMapItemData) {
        const auto& row = tile->excelData;
        if (row.tiletype == StageTile::NO_TILE) continue;
        // InGameMapHurdle caps the size at 100, so a tile in column 120 still arrives here. It is
        // logged and left out, and the rest of the map is read on. The range is tested first, so
        // Set is not called with a position beyond the size.
        if (row.posx >= columns || row.posy >= rows || !cells.Set(row.posx, row.posy, row.tiletype))
            UtilFunction::LogError(
                Format("*** Error InGameMapBlock::Make_MapBlock() stageIndex={0}, mapSizeX={1}, "
                       "mapSizeY={2}, T_MapItem posx={3}, posy={4}",
                       gameStageItem->stageIndex, columns, rows, row.posx, row.posy));
    }
    // This has to wait until the loop has entered the tiles, since it works on the grid as a
    // whole.
    cells.Complete();
    return cells;
}

// An empty name means that the theme has no such part, and passes silently; a name without a
// template is logged. Both give an empty result, so callers must check it before they place or
// scale the part.
Ref<Object> InGameMapBlock::AddScenery(Object& parent, const std::string& name, std::string_view what) {
    if (name.empty()) return {};
    Ref<Object> original = InGameMapStage::GetStagePrefab(name);
    if (original) return UtilFunction::AddChild(&parent, original, true);
    UtilFunction::LogError(
        Format("*** Error {0}, {1} name={2}", UtilFunction::LogComponentName(this), what, name));
    return {};
}

void InGameMapBlock::MakeScenery(const MapCells& cells, Object& world) {
    const std::vector<glm::ivec2> covered = cells.Covered();
    // Without covered cells the box is the single cell 0, 0, and front() is not called on an empty
    // list.
    glm::ivec2 min = covered.empty() ? glm::ivec2(0) : covered.front(), max = min;
    for (glm::ivec2 cell : covered) {
        min = glm::min(min, cell);
        max = glm::max(max, cell);
    }
    // FarEdge counts from this row.
    m_lastRow = max.y;
    // Both ends belong to the box, hence the 1. Columns 0 to 9 and rows 0 to 13 give the middle
    // 4.5, 6.5 and the size 10 by 14.
    const glm::vec2 middle = glm::vec2(min + max) * 0.5f, size = max - min + 1;
    Object& scenery = *Object::Make(
        Format("MapTheme_{0:D2},{1:D2}_{2:D2},{3:D2}", min.x, max.x + 1, min.y, max.y + 1), &world);
    scenery.SetPosition(MapManager::GetMapWorldPosTheme(middle.x, middle.y, 0));
    // The longer side decides, with one cell added: 14 rows give 15 / 10, so 1.5 times the cell
    // scale. The sizes are floats, which keeps the fraction.
    scenery.SetScale(glm::vec3((std::max(size.x, size.y) + 1) / 10 * transMapScale->Scale().x));

    const auto& theme = gameStageItem->tableMapTheme->excelData;
    Ref<Object> plain = AddScenery(scenery, theme.map_plains, "Map_Plans");
    // An empty object takes the place of a missing plain, so that the two calls below have
    // something to work on.
    if (!plain) plain = Object::Make("map_plains_empty", &scenery);
    plain->SetPosition({0, 0, 0});
    plain->SetScale(OverlayManager::MapScale());
    AddScenery(scenery, theme.map_decal, "Map_Decal");
    MakeEnvironment(scenery);
    if (Ref<Object> plane = AddScenery(scenery, "TerrianPlane", "TerrianPlane"))
        plane->SetScale(OverlayManager::MapScale());

    if (gameStageItem->stageRoundId.empty()) return;
    auto round = DataStage_Roundgroup::Instance()->GetResource(gameStageItem->stageRoundId);
    if (Ref<Object> effect = round ? AddScenery(scenery, round->excelData.map_fx, "Map_Fx") : nullptr)
        effect->SetPosition({0, 0, 0});
}

// Keeps the parts of the surroundings that others change later. The light's colour is copied at
// once, while it is still the template's own.
void InGameMapBlock::MakeEnvironment(Object& parent) {
    Ref<Object> environment = AddScenery(parent, gameStageItem->tableMapTheme->excelData.map_env, "Map_Env");
    if (!environment) return;
    look = environment->FindIn<TerrainLook>();
    gameEnvLight = environment->FindIn<BoardLight>();
    if (gameEnvLight) envColor = gameEnvLight->color;
    gameEnvAnimator = environment->FindIn<Animator>();
    if (gameEnvAnimator) gameEnvAnimator->SetBool("ThunderOn", true);
}

// Ground blocks lie in a straight grid, without the half cell by which GetTilePos shifts odd rows.
void InGameMapBlock::MakeGround(const MapCells& cells) {
    Ref<Object> container = Object::Make("MapMaskTile", transMapScale);
    Ref<Object> original = InGameMapStage::GetStagePrefab("Map_Mask");
    if (!original)
        return UtilFunction::LogError("*** Error " + UtilFunction::LogComponentName(this) + ", Map_Mask");
    for (glm::ivec2 cell : cells.Covered()) {
        Ref<Object> block = AddOnCell(*container, original, cell, GetBlockPos(cell.x, cell.y));
        // The cell's value joins the name with its sign, so 2 ends in "_[+2]" and zero in "_[+0]".
        block->SetName(Format("{0}_[{1:+#;-#;+0}]", block->Name(), cells.At(cell.x, cell.y)));
        block->SetScale(blockScale);
    }
}

// The container is made before the template is looked up, so ClearMapHole has its object even when
// the template is missing.
void InGameMapBlock::MakeMapHole(const MapCells& cells) {
    objMapHoleTile = Object::Make("MapHoleTile", transMapScale);
    std::string name = gameStageItem->tableMapTheme->excelData.map_maphole;
    if (name.empty()) name = "MapHole_Water";
    Ref<Object> original = InGameMapStage::GetStagePrefab(name);
    if (!original)
        return UtilFunction::LogError(Format("*** Error {0}, MakeThemeObjects() map_maphole, strPrefab={1}",
                                             UtilFunction::LogComponentName(this), name));
    for (glm::ivec2 cell : cells.Covered()) {
        if (cells.At(cell.x, cell.y) != StageTile::WATER) continue;
        // Water follows the hexes, not the blocks: in row 3 the hole of column 2 lies at 2.5.
        Ref<Object> hole = AddOnCell(*objMapHoleTile, original, cell, GetTilePos(cell.x, cell.y));
        // The template must carry a UnitMapHole, as the result is used unchecked. It gets the
        // whole grid, not just its own cell.
        hole->Get<UnitMapHole>()->SetMapHoleSide(cells, cell.x, cell.y);
    }
}

// The container has the map's scale and not the cell scale, which is why places come from
// GetMapWorldPos here. A template that cannot be found leaves its cell bare, without a log entry
// from this method.
void InGameMapBlock::MakeMapGrass(const MapCells& cells, Object& world) {
    constexpr std::string_view BARE = "10";  // in place of a template's name
    Ref<Object> container = Object::Make("MapGrass", &world);
    container->SetScale(OverlayManager::MapScale());
    for (glm::ivec2 cell : cells.Covered()) {
        if (cells.At(cell.x, cell.y) != StageTile::GRASS) continue;
        auto tile = gameStageItem->GetResource(cell.x, cell.y);
        if (!tile || tile->excelData.objecttype_param == BARE) continue;
        if (Ref<Object> original = ResManager::GetResPrefab(tile->excelData.objecttype_param))
            AddOnCell(*container, original, cell, MapManager::GetMapWorldPos(cell.x, cell.y, 0));
    }
}
