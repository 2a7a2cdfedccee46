/*
 * Builds the grid of hexes from the stage's tiles and answers questions about position, distance
 * and occupancy. `CreateMap` makes a hex for each column and row, and `SetUpHex` gives it its
 * terrain and, where there is one, its starting place. Map size and hex template have to be set
 * before that. `m_aMap` is stored column by column, which `GetHex` relies on for its index.
 * Occupancy is not stored in the hexes but asked of the units each time.
 */
#include "battle/field/map/MapManager.h"

#include "battle/field/MapCues.h"
#include "battle/field/OverlayManager.h"
#include "battle/field/PlayerManager.h"
#include "data/stage/StageTile.h"
#include "engine/objects/ComponentClass.h"
#include "engine/objects/Scenes.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"

COMPONENT(MapManager, Component);

Static<MapCues> g_Map;
static Static<Ref<MapManager>> s_liveMap;

Ref<MapManager> MapManager::GetInstance() {
    // The scene is searched only while no map is stored; `OnCreate` normally fills this in first.
    if (!*s_liveMap) *s_liveMap = Scenes::FindComponent<MapManager>();
    if (!*s_liveMap) UtilFunction::LogError("*** Error MapManager: the scene needs one active map");
    return *s_liveMap;
}

void MapManager::OnCreate() {
    *s_liveMap = this;
}

void MapManager::CreateMap(std::span<const Ptr<const StageTile>> listMapItemData) {
    m_nMyTeamRespawnTotalCount = m_nOtherTeamRespawnTotalCount = 0;
    m_aMap.clear();
    for (int x = 0; x < m_nMapSizeX; ++x) {
        for (int y = 0; y < m_nMapSizeY; ++y) {
            Ref<Object> object = UtilFunction::AddChild(&GetObject(), m_sHexObject, true);
            object->SetName(Format("{0}_{1:D2}_{2:D2}", m_sHexObject->Name(), x, y));
            object->SetPosition(GetMapWorldPos(x, y, m_MapHexLayer));
            Ref<Hex> hex = m_aMap.emplace_back(object->GetOrAdd<Hex>());
            // The third number is row minus column and not the cube coordinate, so these positions
            // must go through `Hexm_sMapPos_to_Point` before the distance of two `MapPoint`s is
            // taken.
            hex->Setm_sMapPos(x, y, y - x);
            auto tile = std::ranges::find_if(listMapItemData, [&](auto& row) {
                return row->excelData.posx == x && row->excelData.posy == y;
            });
            // A place without a tile still gets a hex, hidden and impassable. Leaving it out would
            // shift the index of those after it.
            SetUpHex(*hex, tile != listMapItemData.end() ? tile->Get() : nullptr);
        }
    }
}

void MapManager::SetUpHex(Hex& hex, const StageTile* tile) {
    int type = tile ? tile->excelData.tiletype : StageTile::NO_TILE;
    bool isSlot = tile && tile->IsSlot();
    hex.m_nPassable = type == StageTile::GROUND ? WALK : type == StageTile::WATER ? FLY : IMPOSSIBLE;
    // Water is hidden unless a unit starts on it. Hiding concerns the object alone; the hex stays
    // in the map and fliers can cross it.
    bool isHidden =
        type == StageTile::NO_TILE || type == StageTile::GRASS || (type == StageTile::WATER && !isSlot);
    hex.GetObject().SetActive(!isHidden);
    if (!isSlot) return;

    bool isPlayers = tile->mapObjType == eMapObjType::player;
    // A slot number given twice is logged and the first hex keeps it; the second stays an ordinary
    // hex, with number 0.
    if (!(isPlayers ? m_lUserRespown : m_lEnemyRespown).Add(tile->slotnumber, &hex))
        return UtilFunction::LogError(Format("*** Error MapManager::CreateMap() slot {0} again at {1}",
                                             tile->slotnumber, hex.m_sMapPos.ToString()));
    hex.m_bUserPlayerRespown = isPlayers;
    hex.m_nRespownNumber = tile->slotnumber;
    if (tile->slotnumber <= LAST_OPEN_SLOT)
        ++(isPlayers ? m_nMyTeamRespawnTotalCount : m_nOtherTeamRespawnTotalCount);
}

Ref<Hex> MapManager::GetHex(int x, int y, int) const {
    if (x < 0 || y < 0 || x >= m_nMapSizeX || y >= m_nMapSizeY || m_aMap.empty()) return {};
    // With 7 rows, column 2 and row 3 lie at 2 * 7 + 3 = 17.
    return m_aMap[static_cast<size_t>(x * m_nMapSizeY + y)];
}

// Number 0 of the enemy's side also matches hexes that are no starting place, so it cannot be used
// to ask for one.
Ref<Hex> MapManager::getUnitRespownHex(bool bUserPlayer, int nSlotNumber) const {
    for (auto& hex : m_aMap)
        if (hex->m_nRespownNumber == nSlotNumber && hex->m_bUserPlayerRespown == bUserPlayer) return hex;
    return {};
}

// Takes out the half-hex shift that builds up over the rows, one column for two rows. Column 3 in
// row 5 becomes 3 - (5 - 1) / 2 = 1.
static int CubeColumn(const Hex& hex) {
    return hex.Column() - (hex.Row() - (hex.Row() & 1)) / 2;
}

// Cube coordinates add up to 0 and a step changes two of them by one, hence the half.
static int CubeDistance(int x, int y, int z) {
    return (std::abs(x) + std::abs(y) + std::abs(z)) / 2;
}

MapPoint MapManager::Hexm_sMapPos_to_Point(const Ref<Hex>& h1) {
    int x = CubeColumn(*h1);
    return {x, h1->Row(), -h1->Row() - x};
}

int MapManager::GetDistance(const MapPoint& h1, const MapPoint& h2) {
    return CubeDistance(h1.X - h2.X, h1.Y - h2.Y, h1.Z - h2.Z);
}

int MapManager::GetDistance(const Ref<Hex>& h1, const Ref<Hex>& h2) {
    const Hex &a = *h1, &b = *h2;
    // The third difference is -(x + y), and its sign does not matter to `CubeDistance`. From 0,0
    // to column 3, row 5 the differences are -1, -5 and 6, which makes 6 steps.
    int x = CubeColumn(a) - CubeColumn(b), y = a.Row() - b.Row();
    return CubeDistance(x, y, x + y);
}

glm::vec3 MapManager::GetMapWorldPos(int x, int y, float high) {
    // With a width of 1.6, column 2 lies at 3.2 in an even row and at 4.0 in an odd one.
    float shift = y % 2 == 1 ? m_nHexW * 0.5f : 0;
    return {m_nHexW * static_cast<float>(x) + shift, high, m_nHexH * static_cast<float>(y) * 0.75f};
}

glm::vec3 MapManager::GetMapWorldPosTheme(float x, float y, float high) {
    return glm::vec3(m_nHexW * x, high, m_nHexH * y * 0.75f) * OverlayManager::MapScale();
}

// The sizes are shared statics that `CreateMap` reads while placing, so this has to come before
// it; hexes already placed do not move.
void MapManager::SetHexSize() {
    m_nHexW = 1.6f;
    m_nHexH = 1.86f;
}

void MapManager::ResetHexState() {
    OverlayManager::ClearMoveableIndicator();
    OverlayManager::ClearAttackIndicator();
    for (auto& hex : m_aMap)
        if (hex->IsWalkable()) hex->m_bMovable = hex->m_bAttackable = false;
}

void MapManager::ResetHexAttackState() {
    OverlayManager::ClearAttackIndicator();
    OverlayManager::ClearAttackTargetIndicator();
    for (auto& hex : m_aMap)
        if (hex->IsWalkable()) hex->m_bAttackable = false;
    m_lAttackTargetHexs.clear();
}

// `now` chooses between the current hex and the one before the move; `side` counts only when
// `anySide` is false.
static bool UnitHoldsHex(const PlayerBase& unit, const Ref<Hex>& hex, bool now, bool anySide, bool side) {
    return (now ? unit.m_sCurHex : unit.m_sBeforeMoveHex) == hex && (anySide || unit.m_bPlayerTeam == side);
}

bool MapManager::CheckHexUnitObject(const Ref<Hex>& start, bool bFindCurrentMoveHex, bool bAllPlayer,
                                    bool bPlayerTeam) {
    return std::ranges::any_of(PlayerManager::GetAllUnit(), [&](auto& unit) {
        return UnitHoldsHex(*unit, start, bFindCurrentMoveHex, bAllPlayer, bPlayerTeam);
    });
}

bool MapManager::NoCheckHexDummyUnitObject(const Ref<Hex>& start, bool bFindCurrentMoveHex, bool bAllPlayer,
                                           bool bPlayerTeam) {
    return std::ranges::any_of(PlayerManager::GetAllUnit(), [&](auto& unit) {
        return UnitHoldsHex(*unit, start, bFindCurrentMoveHex, bAllPlayer, bPlayerTeam) && !unit->IsDummy();
    });
}

// The test for an empty hex has to come first, as the others read it. Water is not free, even for
// a unit that can fly.
bool MapManager::IsFree(const Ref<Hex>& hex) {
    return hex && hex->IsWalkable() && !CheckHexUnitObject(hex, true, true, true);
}

// Parts are asked whoever they belong to, with the mover passed along; the first yes ends the
// search.
bool MapManager::CheckAllDummyHexTile(const Ref<PlayerBase>& sMovePlayer, const Ref<Hex>& pos) {
    return std::ranges::any_of(PlayerManager::GetAllUnit(), [&](auto& part) {
        return part->IsDummy() && part->CheckDummyHex(*sMovePlayer, *pos);
    });
}

bool MapManager::CheckAbleAllDummyHexTile(const Ref<PlayerBase>& sMovePlayer, const Ref<Hex>& pos,
                                          bool checkFly) {
    return std::ranges::any_of(PlayerManager::GetAllUnit(), [&](auto& part) {
        return part->IsDummy() && part->CheckAbleMovePathDummyHex(*sMovePlayer, *pos, checkFly);
    });
}
