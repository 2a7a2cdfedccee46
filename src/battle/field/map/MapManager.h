#pragma once
#include <span>
#include <string_view>

#include "battle/field/map/Hex.h"
#include "engine/base/OrderedMap.h"

class PlayerBase;
struct StageTile;

/// The battle map: its hexes, the starting places of both sides, and what the current unit can reach and
/// strike. Columns run along x and rows away from the camera; odd rows lie half a hex further right.
///
/// What computes on it stands apart: `MapPaths`, `MapRanges`, `MapTargets`, `MapArrangement`, and for the
/// automatic play `MapQueries`.
class MapManager : public Component {
public:
    /// A unit may cross a hex when its `InstantHero::GetFly` is at least this.
    enum eHexMoveType { WALK = 0, FLY = 1, IMPOSSIBLE = 999 };
    static constexpr int LAST_OPEN_SLOT = 9;  // starting places above it are kept for towers
    static constexpr int NO_SLOT = -1;

    static inline float m_nHexW = 1.7f;   // from column to column
    static inline float m_nHexH = 1.96f;  // from corner to corner; rows are 3/4 of it apart
    static constexpr float m_MapHexLayer = -2.38f, m_MapBlockLayer = -2.39f;  // heights: hexes, terrain
    static constexpr std::string_view m_resHexObject = "DB_BaseHexagon";

    Ref<Object> m_sHexObject;  // the template of a hex
    int m_nMapSizeX = 0, m_nMapSizeY = 0;
    OrderedMap<int, Ref<Hex>> m_lUserRespown, m_lEnemyRespown;  // starting places by their numbers
    int m_nMyTeamRespawnTotalCount = 0, m_nOtherTeamRespawnTotalCount = 0;  // up to LAST_OPEN_SLOT
    int m_nSelectedRespawnNumber = NO_SLOT;                                 // while arranging

    Hexes m_lMoveAbleHexs;
    Hexes m_lAttackTargetHexs, m_lRevengeAttackTargetHexs;  // what a skill, or a counter-attack, will strike
    std::vector<Ref<PlayerBase>> m_lAttackTargetUnits, m_lRevengeAttackTargetUnits;

    /// The map, or empty and an error in the log. Each round may bring another: keep none.
    static Ref<MapManager> GetInstance();
    void OnCreate() override;

    void CreateMap(std::span<const Ptr<const StageTile>> listMapItemData);

    /// Column by column, each row by row: the order that decides ties everywhere.
    const Hexes& AllHexes() const { return m_aMap; }
    Ref<Hex> GetHex(int x, int y, int z = 0) const;  // empty outside the map; z says nothing
    Ref<Hex> GetHex(const MapPoint& point) const { return GetHex(point.X, point.Y); }
    Ref<Hex> GetPlayerHex(int x, int y, int z = 0) const { return GetHex(x, y, z); }
    Ref<Hex> GetCenterHex() const { return GetHex(m_nMapSizeX / 2, m_nMapSizeY / 2); }
    Ref<Hex> getUnitRespownHex(bool bUserPlayer, int nSlotNumber) const;

    // Geometry.
    static MapPoint Hexm_sMapPos_to_Point(const Ref<Hex>& h1);       // its cube coordinates
    static int GetDistance(const MapPoint& h1, const MapPoint& h2);  // of cube coordinates
    static int GetDistance(const Ref<Hex>& h1, const Ref<Hex>& h2);  // in steps
    /// Steps to the six neighbours, from an even and from an odd row: right, then round through the row
    /// before, left, and the row after.
    struct Step {
        int X, Y;
    };
    static constexpr Step m_aDirs[2][6] = {{{1, 0}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1}, {0, 1}},
                                           {{1, 0}, {1, -1}, {0, -1}, {-1, 0}, {0, 1}, {1, 1}}};
    static glm::vec3 GetMapWorldPos(int x, int y, float high);
    /// For scenery: in the scale of the map, and odd rows are not shifted.
    static glm::vec3 GetMapWorldPosTheme(float x, float y, float high);
    static void SetHexSize();  // the smaller hexes

    /// No hex is movable or attackable any more, and the marks are gone.
    void ResetHexState();
    /// The same for the attack alone, with its target area.
    void ResetHexAttackState();

    /// Whether a unit stands there now, or else stood there when its turn began; any unit, or one of a side.
    static bool CheckHexUnitObject(const Ref<Hex>& start, bool bFindCurrentMoveHex, bool bAllPlayer,
                                   bool bPlayerTeam);
    /// Whether there is such a hex, with ground on which nobody stands now.
    static bool IsFree(const Ref<Hex>& hex);
    /// Like `CheckHexUnitObject`, without the parts of big units.
    static bool NoCheckHexDummyUnitObject(const Ref<Hex>& start, bool bFindCurrentMoveHex, bool bAllPlayer,
                                          bool bPlayerTeam);
    static bool CheckHexCurrentTurnUnitObject(const Ref<Hex>& sPlayerHex, const Ref<Hex>& start) {
        return sPlayerHex == start;
    }
    /// Whether a part of a big unit would be blocked if the unit stood at `pos`, or passed it on its way.
    static bool CheckAllDummyHexTile(const Ref<PlayerBase>& sMovePlayer, const Ref<Hex>& pos);
    static bool CheckAbleAllDummyHexTile(const Ref<PlayerBase>& sMovePlayer, const Ref<Hex>& pos,
                                         bool checkFly);

private:
    void SetUpHex(Hex& hex, const StageTile* tile);

    Hexes m_aMap;
};
