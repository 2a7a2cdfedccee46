#pragma once
#include <glm/vec3.hpp>
#include <vector>

#include "engine/objects/Component.h"
#include "state/stage/MapPoint.h"

/// One tile of the battle map. `MapManager` makes and places them; what a tap on one does is `HexTap`'s.
class Hex : public Component {
public:
    MapPoint m_sMapPos;
    int m_nPassable = 0;  // a `MapManager::eHexMoveType`
    // For the unit whose turn it is. Showing the marks sets them, the map's resets clear them.
    bool m_bMovable = false, m_bAttackable = false;
    // A hex that is no starting place has the number 0 and counts as the enemy's.
    bool m_bUserPlayerRespown = false;
    int m_nRespownNumber = 0;

    void Setm_sMapPos(const MapPoint& pos) { m_sMapPos = pos; }
    void Setm_sMapPos(int x, int y, int z) { m_sMapPos = {x, y, z}; }

    int Column() const { return m_sMapPos.X; }
    int Row() const { return m_sMapPos.Y; }
    /// Ground on which a unit can end its move.
    bool IsWalkable() const { return m_nPassable == 0; }
    glm::vec3 WorldPosition() const;
};

/// A path, a range or an area. A path leaves out where it starts; an empty one is no path.
using Hexes = std::vector<Ref<Hex>>;
