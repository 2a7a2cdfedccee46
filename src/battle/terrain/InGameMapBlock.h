#pragma once
#include <glm/vec3.hpp>

#include "engine/base/Color.h"
#include "engine/objects/Component.h"

class Animator;
class BoardLight;
class InGameMapHurdle;
class ItemData_StageItem;
class MapCells;
class TerrainLook;

/// The land that the hexes lie on: ground, water, what grows beside the field, the sides, and the theme's
/// surroundings and light.
class InGameMapBlock : public Component {
public:
    static constexpr glm::vec3 blockScale{0.5f, 1,
                                          0.5f};  // templates of ground and sides are two units a cell

    // Of the theme's `map_env`; any may be missing.
    Ref<BoardLight> gameEnvLight;
    Ref<Animator> gameEnvAnimator;
    Ref<TerrainLook> look;
    Color envColor;  // of that light, when nothing dims it

    void Make_MapBlock(const InGameMapHurdle& mapStageHurdle);
    void ClearObjects();
    void ClearMapHole();

    /// Where the land ends, away from the camera; in the world.
    float FarEdge() const;

    // In cells: of a cell, and of the hex on it.
    static glm::vec3 GetBlockPos(int x, int y) { return {x, 0, y}; }
    static glm::vec3 GetTilePos(int x, int y) {
        return GetBlockPos(x, y) + glm::vec3(y % 2 ? 0.5f : 0, 0, 0);
    }

private:
    MapCells ReadCells(int columns, int rows) const;
    Ref<Object> AddScenery(Object& parent, const std::string& name, std::string_view what);
    void MakeScenery(const MapCells& cells, Object& world);
    void MakeEnvironment(Object& parent);
    void MakeGround(const MapCells& cells);
    void MakeMapHole(const MapCells& cells);
    void MakeMapGrass(const MapCells& cells, Object& world);

    Ref<ItemData_StageItem> gameStageItem;
    Ref<Object> transMapScale;  // in it one unit is one cell
    Ref<Object> objMapHoleTile;
    int m_lastRow = 0;
};
