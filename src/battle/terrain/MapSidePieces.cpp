/*
 * Places wall pieces along the stretches that `FindMapSides` reports. `SIDE_KINDS` says for each
 * direction which container, turn and offset apply. Straight stretches are filled with pieces of
 * random length until their cells are used up, while a diagonal needs one piece of its exact
 * length. Piece names are stored by length, those for length 1 at index 0. What cannot be placed
 * is logged, and the other stretches still follow.
 */
#include "battle/terrain/MapSidePieces.h"

#include "battle/terrain/InGameMapBlock.h"
#include "battle/terrain/InGameMapStage.h"
#include "battle/terrain/MapOutline.h"
#include "engine/base/Random.h"
#include "framework/Logging.h"
#include "framework/elements/Hierarchy.h"

namespace {

using PieceNames = DataTheme_MapTheme::Names;

struct SideKind {
    eSidePlan type;
    const char* name;
    const char* container;
    float degrees;
    bool isCorner;
    glm::ivec2 beside;   // from the side's first cell to the origin of a piece of length 1
    glm::ivec2 perCell;  // and further for each cell more
    glm::ivec2 along;    // to the next piece
};
// Eight kinds share four containers, as corners join the top or the bottom. Corners have no
// `along`, since one piece covers them whole.
constexpr SideKind SIDE_KINDS[] = {
    {eSidePlan::North, "North", "MapSideTop", 180, false, {0, 1}, {1, 0}, {1, 0}},
    {eSidePlan::South, "South", "MapSideBottom", 0, false, {0, -1}, {0, 0}, {1, 0}},
    {eSidePlan::West, "West", "MapSideWest", 90, false, {-1, 0}, {0, 1}, {0, 1}},
    {eSidePlan::East, "East", "MapSideEast", 270, false, {1, 0}, {0, 0}, {0, 1}},
    {eSidePlan::NW, "NW", "MapSideTop", 180, true, {0, 0}, {0, 1}},
    {eSidePlan::NE, "NE", "MapSideTop", 270, true, {0, 0}, {1, 0}},
    {eSidePlan::SW, "SW", "MapSideBottom", 90, true, {0, 0}, {-1, 0}},
    {eSidePlan::SE, "SE", "MapSideBottom", 0, true, {0, 0}, {0, -1}},
};

struct SidePiece {
    int length = 0;  // 0: there is none
    std::string name;
    bool operator==(const SidePiece&) const = default;
};

// The list must not be empty.
template <class T>
const T& AnyOf(const std::vector<T>& choices) {
    return choices[Random::Range(0, static_cast<int>(choices.size()))];
}

/// Longer ones are likelier, and the same one twice in a row is avoided.
SidePiece ChooseStraightPiece(const PieceNames& names, int room, const SidePiece& previous) {
    std::vector<int> lengths;
    // A length goes in as often as its own size: with room 3 and names for 1 to 3 the list is 1,
    // 2, 2, 3, 3, 3, so 3 comes up half the time. Lengths without names are left out.
    for (int length = 1; length <= std::min<int>(room, names.size()); ++length)
        if (!names[length - 1].empty()) lengths.insert(lengths.end(), length, length);
    SidePiece piece;
    // Draws again on a repeat, but at most ten times, because a theme may offer nothing else.
    // Without any length the piece stays at length 0.
    for (int tries = 0; tries < 10 && !lengths.empty() && (tries == 0 || piece == previous); ++tries) {
        int length = AnyOf(lengths);
        piece = {length, AnyOf(names[length - 1])};
    }
    return piece;
}

bool PlaceSidePiece(const SideKind& kind, glm::ivec2 cell, const SidePiece& piece, Object& container) {
    Ref<Object> object = UtilFunction::AddChild(&container, InGameMapStage::GetStagePrefab(piece.name), true);
    if (!object) return false;
    object->SetName(Format("{0:D2}_{1:D2}_{2}_{3}_{4}{5}", cell.x, cell.y, piece.length, kind.name,
                           piece.name, kind.isCorner ? "" : "_"));
    // The origin moves with the length, because a turned piece may run back from it. North at (3,
    // 5) with length 2 gives (3, 5) + (0, 1) + (1, 0) = (4, 6), and turned by 180 degrees the
    // piece covers columns 4 and 3.
    glm::ivec2 origin = cell + kind.beside + kind.perCell * (piece.length - 1);
    object->SetPosition(InGameMapBlock::GetBlockPos(origin.x, origin.y));
    object->SetRotation(glm::angleAxis(glm::radians(kind.degrees), glm::vec3(0, 1, 0)));
    object->SetScale(InGameMapBlock::blockScale);
    return true;
}

void CreateMapPlanS(const MapSide& side, const SideKind& kind, const PieceNames& names, Object& container) {
    SidePiece piece;
    for (int done = 0; done < side.nSize; done += piece.length) {
        // `done` counts cells, and the room left limits the choice: a side of 7 that got a 4 can
        // take at most 3 next. The first failure leaves the rest of the side bare.
        piece = ChooseStraightPiece(names, side.nSize - done, piece);
        if (!PlaceSidePiece(kind, glm::ivec2(side.nX, side.nY) + kind.along * done, piece, container))
            return UtilFunction::LogError(Format("*** Error CreateMapPlanS nCount={0}", done));
    }
}

void CreateMapPlanC(const MapSide& side, const SideKind& kind, const PieceNames& names, Object& container) {
    // The size is checked first, as it is the index.
    bool isThere = side.nSize <= std::ssize(names) && !names[side.nSize - 1].empty();
    if (!isThere ||
        !PlaceSidePiece(kind, {side.nX, side.nY}, {side.nSize, AnyOf(names[side.nSize - 1])}, container))
        UtilFunction::LogWarning("*** Warning CreateMapPlanC null");
}

}  // namespace

void MakeMapSidePieces(const MapCells& cells, const DataTheme_MapTheme::groupData& theme, Object& cellSpace) {
    // The straight kinds name all four containers, which must be there before the stretches look
    // them up.
    for (const SideKind& kind : SIDE_KINDS)
        if (!kind.isCorner) Object::Make(kind.container, &cellSpace);
    for (const MapSide& side : FindMapSides(cells)) {
        const SideKind& kind = *std::ranges::find(SIDE_KINDS, side.type, &SideKind::type);
        Object& container = *cellSpace.FindPath(kind.container);
        // West and east walls take their pieces from the same lists as the bottom.
        bool isTop = container.Name() == "MapSideTop";
        if (kind.isCorner)
            CreateMapPlanC(side, kind, isTop ? theme.listMapTopC : theme.listMapSideC, container);
        else
            CreateMapPlanS(side, kind, isTop ? theme.listMapTopS : theme.listMapSideS, container);
    }
}
