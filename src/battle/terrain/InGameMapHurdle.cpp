/*
 * Measures the map from its tiles, then builds the grid of hexes and the land below it as two
 * separate children. The size found here serves both, and gameStageItem must be set beforehand.
 * The grid comes first because that step also looks up a missing theme, without which the land is
 * not built.
 */
#include "battle/terrain/InGameMapHurdle.h"

#include "battle/field/OverlayManager.h"
#include "battle/field/map/MapManager.h"
#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/InGameMapStage.h"
#include "battle/terrain/ItemData_StageItem.h"
#include "engine/objects/ComponentClass.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(InGameMapHurdle, Component);

void InGameMapHurdle::ClearObjects() {
    UtilFunction::DestroyChild(&GetObject(), true);
}

void InGameMapHurdle::Make_MapHurdle() {
    constexpr int LARGEST = 100;  // columns and rows; the file was downloaded
    ClearObjects();
    nMapSizeX = nMapSizeY = 1;
    for (auto& tile : gameStageItem->listMapItemData) {
        // Positions count from zero, so a highest column of 11 makes 12 columns. The cap is
        // applied before the 1 is added: 250 becomes 99 and then 100, and even the largest int
        // cannot overflow.
        nMapSizeX = std::max(nMapSizeX, std::min(tile->excelData.posx, LARGEST - 1) + 1);
        nMapSizeY = std::max(nMapSizeY, std::min(tile->excelData.posy, LARGEST - 1) + 1);
    }
    Make_MapManager();
    Make_MapBlock();
}

void InGameMapHurdle::Make_MapManager() {
    Ref<Object> grid = Object::Make("MapManager", &GetObject());
    grid->SetScale(OverlayManager::MapScale());
    mapManager = grid->Add<MapManager>();

    if (!gameStageItem->tableMapTheme) gameStageItem->FindStageTable(gameStageItem->stageIndex);
    std::string cell(MapManager::m_resHexObject);
    if (auto& theme = gameStageItem->tableMapTheme; theme && !theme->excelData.map_tile_color.empty())
        cell = theme->excelData.map_tile_color;
    mapManager->m_sHexObject = InGameMapStage::GetStagePrefab(cell);
    // Without a template CreateMap is not called, but mapManager stays set and the land is still
    // built afterwards.
    if (!mapManager->m_sHexObject)
        return UtilFunction::LogError("*** Error InGameMapHurdle() cellname=" + cell);
    mapManager->m_nMapSizeX = nMapSizeX;
    mapManager->m_nMapSizeY = nMapSizeY;
    mapManager->CreateMap(gameStageItem->listMapItemData);
}

void InGameMapHurdle::Make_MapBlock() {
    Ref<Object> land = Object::Make(
        Format("MapBlock_{0}_{1}", gameStageItem->stageMapId, gameStageItem->stageMapTheme), &GetObject());
    land->SetPosition({0, MapManager::m_MapBlockLayer, 0});
    gameMapBlock = land->Add<InGameMapBlock>();
    gameMapBlock->Make_MapBlock(*this);
}
